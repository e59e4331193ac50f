namespace Lanternwood.Game;

// The balls, swords and hammers that circle the hero.
partial class SkillManager {
    private const float OrbitHeight = 1.5f;
    /// <summary>More things in one holder are not spread.</summary>
    private const int MostSpread = 4;

    /// <summary>Adds or removes one object of a holder. Its damage keeps its share of the hero's attack.</summary>
    public void CreateBallSword(string prbName, ElementAttribute attribute, int damage, bool isAdd, OrbitHolder type) {
        var hero = GameManager.instance.player;
        var holder = type == OrbitHolder.Balls ? hero.Node.Find("SkillParent/BallParent") : hero.swords;
        if (holder is null) return;
        var pool = ObjectPool.GetInstance();
        if (!isAdd) {
            if (GetActiveCount(holder).Find(child => child.Name == prbName) is { } removed) pool.RecycleObj(removed);
        }
        else if (pool.GetObj(prbName, Vector3.UnitY * OrbitHeight, Quaternion.Identity, holder) is { } added) {
            foreach (var part in added.GetAllBelow<BallSwordSkillBase>(inactive: true))
                part.InitAttribute(attribute, hero, damage, rate: 1, BallSwordType.Circling);
        }
        GetEulerAngles(holder);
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
        foreach (var trail in parentTrans.GetAllBelow<Trail>()) trail.Clear();
    }
}
