namespace Lanternwood.Game;

/// <summary>A chapter's card in one mode: its place, its name, and the chosen hero or a lock.</summary>
public sealed class ChapterSelectItem : Component {
    /// <summary>A chapter that is not released shows this one's art in the dark.</summary>
    private const int StandInChapter = 2;
    private const float FullShape = 2.1666667f, TallFrom = 1.7f, Small = 0.95f, Overshoot = 1.05f, Step = 0.15f;

    private static readonly string[] heroNames = ["Alice", "Alibaba", "RedHood", "Elsa", "Bobby"];
    private static readonly Color dimmed = Color.Parse("#6A6E96"), silhouette = Color.Parse("#141A38");

    [Authored] public SchemaType schemaType;
    [Authored] public Node nodeGO = null!, unopenGO = null!, lockGO = null!;
    /// <summary>The place, its sky, the name's banner and the banner's tails.</summary>
    [Authored] public Image chapterIcon = null!, chapterFrame = null!, chapterSignFrame = null!, chapterSignFrame2 = null!;
    [Authored] public Image chapterSign = null!, roleSign = null!;
    [Authored] public Text chapterName = null!;
    [Authored] public Button btn_desc = null!;
    /// <summary>The chosen hero, alive on the card in the middle.</summary>
    [Authored] public Figure hero = null!;
    /// <summary>He and his shadow.</summary>
    [Authored] public Node heroStand = null!;
    public int chapterID;
    public ChapterState chapterState;
    public float itemScale = ScaleFor(Canvas.Width, Canvas.Height);

    private bool isCurrent;

    private static float ScaleFor(float width, float height) => height / width < TallFrom ? 1 : Math.Clamp(height / width / FullShape, 0.6f, 1);

    protected override void OnCreated() {
        if (schemaType != SchemaType.EndlessSchema) this.AddEventListener("RefreshDesc", _ => SetDescState());
    }

    protected override void OnStart() {
        ShowHero();
        this.AddEventListener(ProfileEvents.HeroChosen, _ => ShowHero());
    }

    private void ShowHero() {
        var role = UserDataManager.instance.PlayerChooseRole.Value;
        roleSign.Picture = Pictures.Load($"ChapterSelect/chapter_avatar_{(int)role}");
        string name = heroNames[(int)role - 1];
        hero.Model = Models.Load("Model/Hero/" + name);
        hero.Controller = Animators.Load("Anim/" + name);
        // Only one figure is drawn at a time.
        heroStand.Active = isCurrent && roleSign.Node.Active;
    }

    public void Init(int chapter) {
        Node.LocalScale = Vector3.One;
        chapterID = chapter;
        var record = ChapterManager.Record(schemaType, chapter);
        chapterState = record?.state ?? chapterState;
        bool isReleased = chapterState != ChapterState.NotReleased;
        bool isPassedBelow = record?.IsPassedBelow ?? true;
        bool isPlayable = isPassedBelow && chapterState is ChapterState.Open or ChapterState.Passed;
        int art = isReleased ? chapter : StandInChapter;
        chapterIcon.Picture = Pictures.Load($"ChapterSelect/chapter_bg_{art}");
        chapterFrame.Picture = Pictures.Load($"ChapterSelect/chapter_fr_{art}_1");
        chapterSignFrame.Picture = Pictures.Load($"ChapterSelect/chapter_fr_{art}_2");
        chapterSignFrame2.Picture = Pictures.Load($"ChapterSelect/chapter_fr_{art}_3");
        chapterName.Value = isReleased ? $"UI_章节名称_{chapter}".ToText() : "???";
        chapterIcon.Color = isPlayable ? Color.White : isReleased ? dimmed : silhouette;
        chapterFrame.Color = isPlayable ? Color.White : dimmed;
        roleSign.Node.Active = isPlayable;
        chapterSign.Node.Active = !isPassedBelow || chapterState is ChapterState.Locked or ChapterState.NotReleased;
        // The disc behind both would be blank while the lock falls off.
        chapterSign.Node.Parent!.Active = isPlayable || chapterSign.Node.Active;
        unopenGO.Active = !isReleased;
        lockGO.Active = isReleased && !isPlayable;
        SetDescState();
        if (!isReleased) btn_desc.Node.Active = false;
        ShowHero();
    }

    public void SetDescState() => btn_desc.Node.Active = !UserDataManager.instance.RecordSchemaIsChallenge.Value;

    public void ScaleNoAni(bool small) {
        Tweens.Kill(nodeGO);
        nodeGO.LocalScale = new(itemScale * (small ? Small : 1));
        isCurrent = !small;
        heroStand.Active = isCurrent && roleSign.Node.Active;
    }

    public void ScaleAni(bool small) {
        ScaleNoAni(small);
        nodeGO.LocalScale = new(itemScale * (small ? 1 : Small));
        if (small) {
            Tween.Scale(nodeGO, itemScale * Small, Step);
            return;
        }
        Tween.Sequence(nodeGO).Wait(Step).Append(Tween.Scale(nodeGO, itemScale * Overshoot, Step)).Append(Tween.Scale(nodeGO, itemScale, 0.05f));
    }

    protected override void OnFrame() {
        // A pass usually brings pop-ups too. The lock waits for them, or it would fall off unseen.
        if (!isCurrent || chapterState != ChapterState.JustOpened || MainUI.IsCovered) return;
        var animator = Get<Animator>()!;
        if (animator.IsIn("UnlockChapter")) return;
        animator.Play("UnlockChapter");
        MusicManager.PlaySound("Sound/sound_ui_unlock");
    }

    /// <summary>The unlock animation has ended.</summary>
    [Operation]
    public void Unlock() {
        if (chapterState != ChapterState.JustOpened) return;
        ChapterManager.Record(schemaType, chapterID)?.SetState(ChapterState.Open);
        Init(chapterID);
        TaskAndAchiveManager.AddUnlockAMap();
        ChapterSelect.instance?.RefrshShow();
    }

    [Operation] public void OnDescClick() => ClickDescBtn(schemaType);
    [Operation] public void ClickEndlessDescBtn() => ClickDescBtn(SchemaType.EndlessSchema);

    public void ClickDescBtn(SchemaType schema) {
        string drops = schema switch {
            SchemaType.EndlessSchema => "UI_关卡_无尽关卡掉落",
            SchemaType.HeroSchema => "UI_关卡_困难关卡掉落",
            SchemaType.HellSchema => "UI_关卡_地狱关卡掉落",
            _ => "UI_关卡_普通关卡掉落",
        };
        SkillPropDesPanel.Show("UI_关卡_有几率掉落".ToText(), drops.ToText());
    }
}
