namespace Lanternwood.Game;

/// <summary>
/// The page where talents are learned, with a chart of those that are. The reel is for show: the next talent is always the next row of
/// the table.
/// </summary>
public sealed class TalentPage : Component {
    private const float RollTime = 1.2f, GlideTime = 1, GlideGain = 2;
    /// <summary>A marker never comes closer to the middle than this share of its axis.</summary>
    private const float InnermostRate = 0.9f;
    private static readonly Dictionary<string, TalentType> axisNames = new() {
        ["HP"] = TalentType.HP,
        ["Resume"] = TalentType.Resume,
        ["ASPD"] = TalentType.ASPD,
        ["Atk"] = TalentType.ATK,
        ["Def"] = TalentType.DEF,
    };

    [Authored] public Node learnBtn = null!;
    [Authored] public Text cost = null!, learnText = null!;
    [Authored] public SkillChooseRollMove getItem = null!;
    /// <summary>Shown with <see cref="nextLv"/> while the next talent needs a higher account level.</summary>
    [Authored] public List<Text> lvPrompts = [];
    [Authored] public Text nextLv = null!, txt_bestLv = null!;

    public readonly List<Action> onClose = [];
    private readonly Dictionary<TalentType, AbilityItem> abilities = [];
    private Node center = null!;

    private static UserDataManager Profile => UserDataManager.instance;
    private static Talent Learned => Profile.TalentCurLevel.Value;
    private static RoleDataInfo Hero => RoleDataInfo.Of(Profile.PlayerChooseRole.Value)!;
    private static int AccountLevel => Profile.AccountInfo.Value.accountLv;

    protected override void OnStart() {
        foreach (var node in ExTools.TraversingChild(Node, isIncludeSelf: true)) {
            if (node.Name == "Center") center = node;
            else if (axisNames.TryGetValue(node.Name, out var type))
                abilities[type] = new(node.GetBelow<Text>()!, node, node.Find("Value")!, node.Find("Icon")!.Get<Image>()!.Picture);
        }
        learnText.Value = "UI_Talent_按钮学习".ToText();
        RefreshCost();
        foreach (var (type, count) in Learned.m_curLevel) UpdateTalentValue(type, count, isLerp: false);
    }

    public void Open() {
        RefreshCost();
        Node.Active = true;
    }

    [Operation]
    public void Close() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        Node.Active = false;
        foreach (var action in onClose) action();
    }

    /// <summary>True when a talent can be learned right now.</summary>
    public bool RefreshCost() {
        bool isUsedUp = Learned.curLevel >= AccountLevel;
        bool isTopLevel = AccountLevel == UserDataManager.MaxAccountLv;
        bool needsLevel = isUsedUp && !isTopLevel;
        bool canPay = Profile.CoinValue >= Learned.cost;
        cost.Value = Learned.cost > 0 ? $"X {Learned.cost}" : "X NaN";
        for (int i = 0; i < lvPrompts.Count; i++) {
            lvPrompts[i].Value = $"UI_Talent_等级不足_{i + 1}".ToText();
            lvPrompts[i].Node.Active = needsLevel;
        }
        nextLv.Value = $"{AccountLevel + 1}";
        nextLv.Node.Parent!.Active = needsLevel;
        txt_bestLv.Value = "UI_Talent_最高级".ToText();
        txt_bestLv.Node.Active = isUsedUp && isTopLevel;
        if (isUsedUp || Learned.cost <= 0) learnBtn.Active = false;
        learnText.Color = EquipLooks.PriceColor(canPay);
        return canPay && learnBtn.Active;
    }

    [Operation]
    public void GetNextTalent() {
        if (Learned.cost < 0) return;
        if (Profile.CoinValue < Learned.cost) {
            UIManager.Instance.ShowTip("UI_飘分提示_金币不足".ToText());
            MusicManager.PlaySound("Sound/sound_btn_fail");
            AlertPanel_MiniShop.Open(MiniShopPage.Coins);
            return;
        }
        EventTracker.TrackPoint("第一次学习天赋", onlyTrackOnce: true, needCountryFlag: true);
        TaskAndAchiveManager.AddUpTalentCount();
        ExTools.ButtonSound("Sound/sound_btn");
        MusicManager.PlaySound("Sound/sound_ui_selecting");
        Profile.AddCoin(-Learned.cost);
        learnBtn.Active = false;
        var talent = Profile.GetNextTalent();
        RefreshCost();
        if (talent is null) return;
        getItem.MoveTalentItem(RollTime, abilities.GetValueOrDefault(talent.type).sprite);
        Tween.Timer(this, RollTime).Unscaled().OnComplete(() => {
            MusicManager.PlaySound("Sound/sound_ui_rankup");
            UpdateTalentValue(talent.type, Learned.m_curLevel[talent.type], isLerp: true);
            float former = Hero.TalentBonus(talent.type, Learned.m_curLevelNum[talent.type] - talent.numbers);
            RoleDetail.ShowChange(WordsFor(talent.type, Hero.TalentBonus(talent.type), former), isGain: true);
        });
    }

    public void UpdateTalentValue(TalentType type, int level, bool isLerp) {
        if (!abilities.TryGetValue(type, out var axis)) return;
        if (Learned.curLevel < AccountLevel) {
            learnBtn.Active = Learned.cost > 0;
            ResetRedPoint();
        }
        if (isLerp) {
            PulseLevel(axis, level);
            GlideMarker(axis, level);
            return;
        }
        axis.level.Value = "Level {0}".ToText(level);
        axis.value.LocalPosition = MarkerPlace(axis, level);
    }

    private static void PulseLevel(AbilityItem axis, int level) {
        var label = axis.level.Node.Parent!;
        Tween.Sequence(label).Unscaled()
            .Append(Tween.Scale(label, 1.6f, 0.7f).Ease(Ease.Linear))
            .Append(Tween.Scale(label, 1, 0.15f).Ease(Ease.Linear))
            .Call(() => {
                axis.level.Value = "Level {0}".ToText(level);
                if (MainUI.instance is { } menu) Tween.ShakePosition(menu.mainUIGO, 0.3f, new(6, 6, 0)).Unscaled();
            });
    }

    private void GlideMarker(AbilityItem axis, int level) {
        var target = MarkerPlace(axis, level);
        Tween.Timer(this, GlideTime).InSteps()
            .OnUpdate(() => axis.value.LocalPosition += (target - axis.value.LocalPosition) * Time.StepLength * GlideGain)
            .OnComplete(() => {
                axis.value.LocalPosition = target;
                ResetRedPoint();
            });
    }

    /// <summary>Relative to the outer end of its axis, so that it holds while the screen is scaled or shaken.</summary>
    private Vector3 MarkerPlace(AbilityItem axis, int level) =>
        (center.LocalPosition - axis.maxPos.LocalPosition) * MathF.Min(1 - (float)level / UserDataManager.maxLevel, InnermostRate);

    private void ResetRedPoint() => this.SendEvent(ProfileEvents.Talents, [0]);

    /// <summary>Tells what the talents of a type give the chosen hero.</summary>
    [Operation]
    public void ShowDesPanel(string typeStr) {
        var type = Enum.Parse<TalentType>(typeStr);
        SkillPropDesPanel.Show($"UI_Talent_{type}".ToText(), WordsFor(type, Hero.TalentBonus(type)));
    }

    /// <summary>What a bonus is worth, or how much more than a former one: the hero gets whole points only.</summary>
    private static string WordsFor(TalentType type, float bonus, float former = 0) => $"UI_Talent_{type}_Detail_1".ToText(type switch {
        TalentType.HP or TalentType.ATK or TalentType.Resume or TalentType.DEF => $"{(int)bonus - (int)former}",
        TalentType.ASPD => $"{(bonus - former) / 10:0.###}%",
        _ => "",
    });
}
