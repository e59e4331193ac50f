namespace Lanternwood.Game;

/// <summary>Lets Elsa choose her first card at the start of a run.</summary>
public sealed class ElsaFirstSkillPanel : BasePanel {
    private static readonly FSMCardsStatus[] offered = [FSMCardsStatus.Fire, FSMCardsStatus.Ice, FSMCardsStatus.Poison, FSMCardsStatus.Thunder];

    /// <summary>Its children are the four cards.</summary>
    [Authored] public Node skillList = null!;
    /// <summary>They slide in from the right, the left and the top.</summary>
    [Authored] public Node whiteBg = null!, blueBg = null!, Alsa = null!;
    /// <summary>Seconds that they take.</summary>
    [Authored] public float AnimationSpeed = 0.3f;

    /// <summary>Where the three come to rest.</summary>
    public List<Vector3> localPostionList = [];
    public List<Skill_Type> skill_TypesList = [];

    protected override void OnCreated() {
        base.OnCreated();
        localPostionList = [whiteBg.LocalPosition, blueBg.LocalPosition, Alsa.LocalPosition];
    }

    public override void OnEnter() {
        AddSkill();
        base.OnEnter();
    }

    /// <summary>Fills the cards. With her own prop they start at level 2; the tutorial offers only fire.</summary>
    public void AddSkill() {
        int level = PropManager.instance.IsHaveProp(Prop_Item.艾莎专属) ? 2 : 1;
        bool isGuide = GameManager.instance.curLevelFloor is { isGuide: true };
        skill_TypesList = [.. offered.Select(card => new CardSkill(isGuide ? FSMCardsStatus.Fire : card, level).Skill)];
        for (int i = 0; i < offered.Length; i++) skillList.Children[i].Get<ChooseSKillItem>()?.SetShowInfo((int)skill_TypesList[i], CardKind.Skill);
    }

    public override void ScaleAnimOpen() {
        Tweens.Kill(Node);
        FadeIn();
        MusicManager.PlaySoundA("Sound/sound_switch");
        mainGO.LocalScale = Vector3.One;
        var screen = new Vector2(ScreenAdaptive.MyScreen.canvasLocalWidth, ScreenAdaptive.MyScreen.canvasLocalHeight);
        var opening = Tween.Sequence(Node).Unscaled();
        SlideIn(whiteBg, localPostionList[0], Vector3.UnitX * screen.X);
        SlideIn(blueBg, localPostionList[1], -Vector3.UnitX * screen.X);
        SlideIn(Alsa, localPostionList[2], Vector3.UnitY * screen.Y);
        opening.Call(() => UIManager.Instance.CheckGamePause());

        void SlideIn(Node decoration, Vector3 place, Vector3 offset) {
            decoration.LocalPosition = place + offset;
            opening.Insert(0, Tween.LocalPosition(decoration, place, AnimationSpeed));
        }
    }

    [Operation]
    public void OnSkillButtonClicK(int buttonID) {
        ExTools.ButtonSound("Sound/sound_btn");
        SkillManager.instance.AddSkill(skill_TypesList[buttonID], isAdd: true, isSave: true);
        UIManager.Instance.BackToLastPanel();
    }
}
