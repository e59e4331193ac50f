namespace Lanternwood.Game;

// The endless switch, the drop-down of the chapter modes, and the curtain between them.
partial class ChapterSelect {
    private const string HeroEnteredKey = "isEnterHeroSchema", HellEnteredKey = "isEnterHellSchema";
    private const float ListHeight = 154, ListTime = 0.2f, CurtainShown = 0.1f, CurtainHalf = 0.7f, CurtainPart = 0.3f;

    [Authored] public Image background = null!;
    /// <summary>By mode.</summary>
    [Authored] public List<Picture?> bgLists = [];
    /// <summary>The curtain.</summary>
    [Authored] public Animator skeletonGraphic = null!;

    [Authored] public Image endlessSwitch = null!;
    [Authored] public Text switchText = null!;
    [Authored] public Node switchLock = null!, redpoint = null!;
    /// <summary>The endless switch, open and locked.</summary>
    [Authored] public List<Picture?> btnList = [];

    [Authored] public Button heroSchemaButton = null!;
    [Authored] public Node heroRedpoint = null!, btnListTrans = null!;
    /// <summary>The two other chapter modes, the harder one first.</summary>
    [Authored] public List<Button> btns = [];

    public static bool IsOffered(SchemaType mode) => mode switch {
        SchemaType.HeroSchema => ChapterManager.HasFinished(SchemaType.NormalSchema, ChapterManager.HeroModeChapter),
        SchemaType.HellSchema => ChapterManager.HasFinished(SchemaType.HeroSchema, ChapterManager.HellModeChapter),
        SchemaType.EndlessSchema => EndlessManager.IsOpenEndless(),
        _ => true,
    };

    private static (string Label, Picture? Picture) LookOf(SchemaType mode) => mode switch {
        SchemaType.HeroSchema => ("UI_英雄模式_按钮_英雄".ToText(), Pictures.Load("UIIcon/Image/g_btn_10")),
        SchemaType.HellSchema => ("UI_地狱模式_按钮_地狱".ToText(), Pictures.Load("UIIcon/Image/g_btn_8")),
        _ => ("UI_英雄模式_按钮_普通".ToText(), Pictures.Load("UIIcon/Image/g_btn_9")),
    };

    /// <summary>Redraws everything that depends on the mode.</summary>
    public void RershSchemaShow() {
        RefrshRankBtn();
        normalSchemaGO.Active = curSchemaType == SchemaType.NormalSchema;
        endlessSchemaGO.Active = IsEndless;
        heroSchemaGo.Active = curSchemaType == SchemaType.HeroSchema;
        hellSchemaGo.Active = curSchemaType == SchemaType.HellSchema;
        background.Picture = bgLists[(int)curSchemaType];
        if (curSchemaType == SchemaType.HeroSchema) DataCoder.SaveValue(HeroEnteredKey, true);
        if (curSchemaType == SchemaType.HellSchema) DataCoder.SaveValue(HellEnteredKey, true);
        RefreshChanellengeToggleShow();
        if (IsEndless) {
            RefrshEndlessShow();
            EndlessManager.NewOpenRecord();
        }
        else RefrshShow();
        RrfrshItemScale(haveAni: !IsEndless);
        switchText.Value = IsEndless ? "UI_无尽界面_按钮_关卡模式".ToText() : "UI_章节界面_按钮_无尽模式".ToText();
        RefreshEndlessBadge();
        RefrshRewardIcon();
        SetHeroSchemaState();
        RefrshMedal();
    }

    private void RefreshEndlessBadge() => redpoint.Active = EndlessManager.IsOpenEndless() && EndlessManager.IsNewOpen();

    public void CheckSchemaRedPoint() =>
        heroRedpoint.Active = IsNew(ChapterManager.HeroModeOpenedKey, HeroEnteredKey) || IsNew(ChapterManager.HellModeOpenedKey, HellEnteredKey);

    private static bool IsNew(string openedKey, string enteredKey) => DataCoder.LoadValue<bool>(openedKey) && !DataCoder.LoadValue<bool>(enteredKey);

    public void SetSchemaBtnState(bool openEndless) {
        switchLock.Active = !openEndless;
        switchText.Node.Active = openEndless;
        endlessSwitch.Picture = btnList[openEndless ? 0 : 1];
        if (openEndless && EndlessManager.RecordOpened()) Get<Animator>()?.Play("OpenEndless");
        RefreshEndlessBadge();
    }

    public void SetHeroSchemaState() {
        heroSchemaButton.Node.Active = !IsEndless;
        btnListTrans.Active = !IsEndless;
    }

    public void RefreshSchemaBtn() {
        if (IsEndless) return;
        var look = LookOf(curSchemaType);
        heroSchemaButton.Text = look.Label;
        heroSchemaButton.Get<Image>()!.Picture = look.Picture;
    }

    public void RefreshSchemaBtns() {
        if (IsEndless) return;
        foreach (var (entry, mode) in btns.Zip(ChapterManager.Modes.Reverse().Where(mode => mode != curSchemaType))) {
            var look = LookOf(mode);
            bool isOffered = IsOffered(mode);
            entry.Get<Image>()!.Picture = look.Picture;
            ShowLabel(entry.Node.Find("切换模式文本正式")!, look.Label, isOffered);
            ShowLabel(entry.Node.Find("切换模式锁")!, look.Label, !isOffered);
            entry.Clicked.Clear();
            if (isOffered) entry.Clicked.Add(() => OnSchemaChange(mode));
            else entry.Clicked.Add(() => Refuse(mode == SchemaType.HeroSchema ? "UI_英雄模式_未解锁说明" : "UI_地狱模式_未解锁说明"));
        }

        static void ShowLabel(Node node, string words, bool isShown) {
            node.Active = isShown;
            node.GetBelow<Text>(inactive: true)!.Value = words;
        }
    }

    /// <summary>Tells why a press does nothing.</summary>
    private static void Refuse(string? tip) {
        MusicManager.PlaySound("Sound/sound_btn_fail");
        if (tip is not null) UIManager.Instance.ShowTip(tip.ToText());
    }

    [Operation]
    public void OpenOrCloseBtnList() {
        ExTools.ButtonSound("Sound/sound_btn");
        RefreshSchemaBtns();
        var size = btnListTrans.Rect!.SizeDelta;
        bool isOpen = MathF.Abs(size.Y - ListHeight) <= 1;
        if (isOpen || size.Y <= 1) Tween.Size(btnListTrans, size with { Y = isOpen ? 0 : ListHeight }, ListTime).Unscaled();
    }

    public void RecoverBtns() {
        Tweens.Kill(btnListTrans);
        btnListTrans.Rect!.SizeDelta = btnListTrans.Rect.SizeDelta with { Y = 0 };
    }

    public void OnSchemaChange(SchemaType schema) {
        ExTools.ButtonSound("Sound/sound_btn");
        ScreenAni(schema);
    }

    /// <summary>To the endless mode, or back to the chapter mode that was shown before it.</summary>
    [Operation]
    public void SwitchSchema() {
        if (!IsOffered(SchemaType.EndlessSchema)) {
            Refuse("UI_飘分提示_无尽解锁");
            return;
        }
        var last = Profile.LastSchemaType.Value;
        OnSchemaChange(!IsEndless ? SchemaType.EndlessSchema : ChapterManager.Modes.Contains(last) ? last : SchemaType.NormalSchema);
    }

    /// <summary>Changes the mode behind the curtain.</summary>
    public void ScreenAni(SchemaType schema) {
        var curtain = skeletonGraphic.Node;
        var group = curtain.GetOrAdd<Group>();
        if (curtain.Active && group.Touchable) return;
        RecoverBtns();
        Tweens.Kill(curtain);
        group.Alpha = 0;
        group.Touchable = true;
        curtain.Active = true;
        skeletonGraphic.Play("mubu", start: 0);
        Tween.Sequence(curtain).Unscaled()
            .Wait(CurtainShown).Call(() => group.Alpha = 1)
            .Wait(CurtainHalf).Call(() => ChangeMode(schema))
            // From here on the player sees what lies behind, and can press it.
            .Wait(CurtainPart).Call(() => group.Touchable = false)
            .Wait(CurtainHalf - CurtainPart).Call(() => curtain.Active = false);
    }

    private void ChangeMode(SchemaType mode) {
        if (mode == SchemaType.EndlessSchema) {
            Profile.LastSchemaType.Value = curSchemaType;
            Profile.LastSchemaType.Save();
        }
        curSchemaType = mode;
        TakePageFromPager();
        RefreshSchemaBtn();
        RefreshSchemaBtns();
        Profile.CurSchemaTypeRecord(mode);
        RershSchemaShow();
    }
}
