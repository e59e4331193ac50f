namespace Lanternwood.Game;

/// <summary>The icon of a lasting skill or prop: pops when it acts, turns grey when it is spent, goes when none is left.</summary>
public sealed class SkillPropShowItem : Component {
    public enum Kind { Skill = 1, Prop }

    /// <summary>Of the picture: working, spent.</summary>
    [Authored] public List<Color> itemShowGrayColor = [Color.White, new(0.35f, 0.35f, 0.4f)];
    public Prop_Item prop_type;
    public Skill_Type skill_type;
    public Kind type;

    public void Show(Skill_Type skill) {
        type = Kind.Skill;
        skill_type = skill;
        RefrshItemShow();
    }

    public void Show(Prop_Item prop) {
        type = Kind.Prop;
        prop_type = prop;
        RefrshItemShow();
    }

    protected override void OnStart() {
        this.AddEventListener("UseProp", e => {
            if (IsMine(e)) UseAni();
        });
        this.AddEventListener("SkillCheck", e => {
            if (IsMine(e)) UseAni();
        });
        this.AddEventListener("RefrshPropItemShow", e => {
            if (IsMine(e)) RefrshItemShow();
        });
    }

    private bool IsMine(GameEvent e) => Node.ActiveInTree && e.Args?[0] switch {
        Skill_Type skill => type == Kind.Skill && skill == skill_type,
        Prop_Item prop => type == Kind.Prop && prop == prop_type,
        _ => false,
    };

    public void UseAni() {
        Tweens.Kill(Node);
        Tween.Sequence(Node).Append(Tween.Scale(Node, 1.6f, 0.3f)).Append(Tween.Scale(Node, 1, 0.15f)).Call(RefrshItemShow);
    }

    public void RefrshItemShow() {
        var (isGrey, isGone) = State();
        Node.Find("Item")?.Get<Image>()?.Color = itemShowGrayColor[isGrey ? 1 : 0];
        if (isGone) ObjectPool.GetInstance().RecycleObj(Node);
        Tweens.Kill(Node);
        Node.LocalScale = Vector3.One;
    }

    private (bool isGrey, bool isGone) State() {
        if (type == Kind.Skill) {
            bool isSpent = skill_type == Skill_Type.ADDITIONAL_LIFE && !SkillManager.instance.IsHaveSkill(skill_type);
            return (isSpent, isSpent);
        }
        var hero = GameManager.instance.player;
        bool isOut = !PropManager.instance.IsHaveEnoughProp(prop_type);
        return prop_type switch {
            Prop_Item.替身玩偶 or Prop_Item.蓝天仙子的祝福 => (false, isOut),
            Prop_Item.护身符 => (hero.injureProtect <= 0, false),
            Prop_Item.屠龙剑 => (isOut || hero.sureCrit <= 0, isOut),
            _ => (false, false),
        };
    }
}
