using static Lanternwood.Game.RunBook;

namespace Lanternwood.Game;

// The balls, swords, hammers and shields that circle the hero.
partial class SkillManager {
    private const float OrbitHeight = 1.5f;
    /// <summary>More things in one holder are not spread.</summary>
    private const int MostSpread = 4;
    private const string ShieldName = "ShiledRound";

    /// <summary>Adds or removes one object of a holder. Its damage is fixed when it is added.</summary>
    public void CreateBallSword(string prbName, ElementAttribute attribute, int damage, bool isAdd, OrbitHolder type) {
        var hero = GameManager.instance.player;
        var holder = type == OrbitHolder.Balls ? hero.Node.Find("SkillParent/BallParent") : hero.swords;
        if (ChangeHolder(holder, prbName, isAdd, OrbitHeight) is not { } added) return;
        foreach (var part in added.GetAllBelow<BallSwordSkillBase>(inactive: true)) part.InitAttribute(attribute, hero, damage, rate: 1, BallSwordType.Circling);
    }

    /// <summary>Adds or removes a pair of shields that stop enemy bullets.</summary>
    public void Shield(bool isAdd) => ChangeHolder(GameManager.instance.player.Node.Find("SkillParent"), ShieldName, isAdd, height: 0);

    public void ElementHammer(ElementAttribute element, bool isAdd = true) {
        foreach (var hammer in hammers) {
            if (hammer.Element != element) continue;
            int damage = Space.Round(Basis(hammer.Skill) * GameManager.instance.player.damageValueInfo.finalValue);
            CreateBallSword(hammer.Template, element, damage, isAdd, OrbitHolder.Swords);
        }
    }

    /// <summary>Returns the object that was added, if any.</summary>
    private Node? ChangeHolder(Node? holder, string name, bool isAdd, float height) {
        if (holder is null) return null;
        Node? added = null;
        if (isAdd) added = ObjectPool.GetInstance().GetObj(name, Vector3.UnitY * height, Quaternion.Identity, holder);
        else if (GetActiveCount(holder).Find(child => child.Name == name) is { } removed) ObjectPool.GetInstance().RecycleObj(removed);
        GetEulerAngles(holder);
        return added;
    }

    public List<Node> GetActiveCount(Node parentTrans) {
        var active = new List<Node>();
        foreach (var child in parentTrans.Children) {
            if (child.Active) active.Add(child);
        }
        return active;
    }

    /// <summary>Spreads a holder's objects over half a circle; each is a pair that fills the other half.</summary>
    public void GetEulerAngles(Node parentTrans) {
        var children = GetActiveCount(parentTrans);
        if (children.Count > MostSpread) return;
        for (int i = 1; i < children.Count; i++) children[i].LocalRotation = children[0].LocalRotation * Space.Yaw(180f / children.Count * i);
    }
}
