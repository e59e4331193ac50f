namespace Lanternwood.Game;

// What the run has brought: a banner for each new skill, icons for what goes on working.
partial class MainGamePanel {
    private const float Offside = Camera.ScreenWidth / 2 + 300, Overshoot = 60;

    /// <summary>The banner.</summary>
    [Authored] public Node chooseSkill = null!;
    [Authored] public Group banner = null!;
    [Authored] public Text chooseSkillText = null!, chooseSkillDesText = null!;
    [Authored] public Node skillPropGrid = null!, EndlessDemonPropGrid = null!;
    /// <summary>No banner runs.</summary>
    public bool isShowSkillText = true;
    public List<string> nextChooseSkillText = [], nextChooseSkillDesText = [];

    public void ShowChooseSkillText(string skillNameText, string skillDesText) {
        // Whoever skips rooms gets many at once.
        if (LevelManager.instance.endlessJumpLevel == 0) {
            nextChooseSkillText.Add(skillNameText);
            nextChooseSkillDesText.Add(skillDesText);
        }
        if (isShowSkillText) ShowSkillText();
    }

    private void ShowSkillText() {
        isShowSkillText = nextChooseSkillText.Count == 0;
        chooseSkill.Active = !isShowSkillText;
        if (isShowSkillText) return;
        chooseSkillText.Value = nextChooseSkillText[0];
        chooseSkillDesText.Value = nextChooseSkillDesText[0];
        nextChooseSkillText.RemoveAt(0);
        nextChooseSkillDesText.RemoveAt(0);
        chooseSkill.Rect!.AnchoredPosition = chooseSkill.Rect.AnchoredPosition with { X = -Offside };
        Tween.Sequence(chooseSkill).Append(MoveBanner(Overshoot, 0.5f)).Append(MoveBanner(0, 0.05f)).Wait(3)
            .Append(MoveBanner(-Overshoot, 0.05f)).Append(MoveBanner(Offside, 0.5f)).Call(ShowSkillText);
    }

    private Tween MoveBanner(float x, float time) => Tween.Anchored(chooseSkill, Axis.X, x, time);

    public void ShowPorp(Prop_Item item) => AddIcon("UIIcon/Prop/item_" + Text((int)item))?.Show(item);
    public void ShowSkill(Skill_Type skill) => AddIcon("UIIcon/Skill/skill_" + Text((int)skill))?.Show(skill);

    private SkillPropShowItem? AddIcon(string picture) {
        var icon = ObjectPool.GetInstance().GetObj("SkillPorpBg", default, Quaternion.Identity, skillPropGrid);
        icon?.Find("Item")?.Get<Image>()?.Picture = Pictures.Load(picture);
        return icon?.Get<SkillPropShowItem>();
    }

    /// <summary>The curses of the run's enemies.</summary>
    public void ShowBuff() => ShowEndelssDemonBuff(LevelManager.instance.enemyBuffsList
        .ConvertAll(static curse => Pictures.Load("UIIcon/monsterBuff/buff_" + Text((int)curse - 100))));

    public void ShowEndelssDemonBuff(List<Picture?> showImage) {
        var pool = ObjectPool.GetInstance();
        foreach (var old in EndlessDemonPropGrid.Children) {
            if (old.Active) pool.RecycleObj(old);
        }
        foreach (var picture in showImage) {
            if (pool.GetObj("EndlessBuffIcon", default, Quaternion.Identity, EndlessDemonPropGrid) is not { } icon) return;
            icon.LocalScale = Vector3.One;
            icon.Find("BuffImage")?.Get<Image>()?.Picture = picture;
        }
    }
}
