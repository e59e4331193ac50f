using System.Globalization;

namespace Lanternwood.Game;

/// <summary>What the player sees over the battle: level, coins, the bosses' health, skills and props.</summary>
public sealed partial class MainGamePanel : BasePanel {
    /// <summary>That of the running battle.</summary>
    public static MainGamePanel? instance { get => field.OrNone(); private set; }

    [Authored] public Slider playerEp_slider = null!;
    /// <summary>Takes the place of the experience while a boss is there.</summary>
    [Authored] public Node bossHp = null!;
    [Authored] public Slider bossHp_slider = null!, bossHpBg_slider = null!;
    [Authored] public Text currentLevelText = null!, coinNumText = null!;
    /// <summary>Large for a moment when a boss comes, then on his bar.</summary>
    [Authored] public Text? bossName;
    public int bossMaxHp = 500;
    public bool isLevelUp => Hero.isLevelUp;
    /// <summary>Coins fly there.</summary>
    [Authored] public Image? coinImg;
    /// <summary>Counts up to what the hero has.</summary>
    public int currentCoinNum;

    private static CharacterPlayer Hero => GameManager.instance.player;

    protected override void OnCreated() {
        base.OnCreated();
        Log.Message("MainGamePanel");
        instance ??= this;
        ShowLight(GameManager.instance.OrNone()?.selectChapter ?? 1);
        this.AddEventListener("CurrentChapter", e => ShowLight((int)e.Args![0]!));
    }

    private void ShowLight(int chapter) => Get<Animator>()?.Play(chapter == 2 ? "light2" : "light");

    protected override void OnStart() => ShowCoins(Hero.currentCoin);

    protected override void OnFrame() {
        if (GameManager.instance.noSDK && Input.WentDown(Key.A)) ADFairyPanel.Open(FairyOffer.Buff);
        if (currentCoinNum < Hero.currentCoin) ShowCoins(currentCoinNum + 1);
        Throb();
        bool wentBack = Input.WentDown(Key.Escape);
        var open = UIManager.Instance.mPanelStack;
        // A panel stops the game, and with it the banner on its way.
        banner.Alpha = open.Count == 0 ? 1 : 0;
        if (open.Count == 0 && (wentBack || Input.FocusLost)) OnPauseGameClick();
        else if (wentBack && open.Count == 1 && open.Peek() is PausePanel pause) pause.Close();
    }

    /// <summary>The coin icon pulses while the number counts up.</summary>
    private void Throb() {
        const float Beats = 6, Swell = 0.22f, Calm = 8;
        if (coinImg is not { Node: var coin }) return;
        float size = currentCoinNum < Hero.currentCoin
            ? 1 + Swell * MathF.Abs(MathF.Sin(Time.Now * Beats * MathF.PI))
            : MathF.Max(1, coin.LocalScale.X - Swell * Calm * Time.Delta);
        if (size != coin.LocalScale.X) coin.LocalScale = new(size);
    }

    private void ShowCoins(int count) {
        currentCoinNum = count;
        coinNumText.Value = Text(count);
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    [Operation]
    public void OnPauseGameClick() {
        // Whoever gave up now would lose what the fallen hero is about to be paid.
        if (Hero.isDead) return;
        ExTools.QuickButtonAni();
        ExTools.ButtonSound("Sound/sound_btn");
        UIManager.Instance.PushPanel(UIPanelType.PAUSE_PANEL);
    }

    public void InitEpLevel(float maxEp, int initLevel, int coinNum) {
        playerEp_slider.Max = maxEp;
        playerEp_slider.Value = playerEp_slider.Min;
        currentLevelText.Value = "Lv." + Text(initLevel);
        coinNumText.Value = Text(coinNum);
        HideBossHp();
    }

    public void UpateEpLevel() {
        bool isMost = Hero.currentLevel > Hero.maxEpLevel;
        if (Hero.lastLevel < Hero.currentLevel) {
            playerEp_slider.Max = Hero.levelEp;
            playerEp_slider.Value = isMost ? playerEp_slider.Min : Hero.currentEp;
            string level = "Lv." + (isMost ? "Max" : Text(Hero.currentLevel));
            if (currentLevelText.Value != level) Pop(currentLevelText.Node);
            currentLevelText.Value = level;
        }
        else if (!isMost) playerEp_slider.Value = Hero.currentEp;
    }

    private static void Pop(Node words) {
        Tweens.Kill(words);
        words.LocalScale = Vector3.One;
        Tween.Sequence(words).Append(Tween.Scale(words, 1.7f, 0.12f)).Append(Tween.Scale(words, 1, 0.35f).Ease(Ease.OutBack));
    }

    public void UpateCoinNum(int addCoin) => Hero.AddCoins(addCoin);

    public void SetExpSliderShow(bool isShow) => playerEp_slider.Node.Active = isShow;

    public void ShowBossHP(int bossMaxHp, bool isInit) {
        const string Icons = "UIIcon/Image/icon_";
        SetExpSliderShow(false);
        bossHp.Active = true;
        bossHp.Find("BossIcon")?.Get<Image>()?.Picture = Pictures.Load(Icons + LevelManager.instance.curSchemaType switch {
            SchemaType.HellSchema => "hell_boss",
            SchemaType.HeroSchema => "hero_boss",
            _ => "normal_boss",
        });
        this.bossMaxHp = bossMaxHp;
        bossHp_slider.Max = bossHpBg_slider.Max = bossMaxHp;
        if (isInit) bossHp_slider.Value = bossMaxHp;
        bossHpBg_slider.Value = bossHp_slider.Value;
        if (!isInit) return;
        // The last boss's glides must not move this one's bar.
        Tweens.Kill(bossHpBg_slider);
        PresentBoss();
    }

    /// <summary>His name appears while his bar fills.</summary>
    private void PresentBoss() {
        const float Wait = 0.25f, FillTime = 0.7f, Pop = 0.25f, Stay = 1.8f, Settle = 0.35f;
        const float Below = -110, OnBarScale = 0.58f;
        foreach (var bar in (ReadOnlySpan<Node?>)[bossHp_slider.Bar, bossHpBg_slider.Bar]) {
            if (bar is null) continue;
            bar.LocalScale = new(0, 1, 1);
            Tween.Scale(bar, Axis.X, 1, FillTime).Ease(Ease.OutCubic).Delay(Wait);
        }
        if (bossName is null || EnemyManager.instance.enemyList.Find(static e => e.data.type == EnemyType.Boss) is not { } boss) return;
        string nameId = $"UI_首领_{boss.data.NormalId}";
        bossName.Value = StaticText.HasText(nameId) ? nameId.ToText() : "";
        Tweens.Kill(bossName);
        bossName.Node.LocalPosition = new(0, Below, 0);
        bossName.Node.LocalScale = Vector3.Zero;
        Tween.Sequence(bossName).Wait(Wait).Append(Tween.Scale(bossName.Node, 1, Pop).Ease(Ease.OutBack)).Wait(Stay)
            .Append(Tween.Scale(bossName.Node, OnBarScale, Settle))
            .Insert(Wait + Pop + Stay, Tween.LocalPosition(bossName.Node, Axis.Y, 0, Settle));
    }

    public void UpateBossHp() {
        const float Lag = 0.3f, Glide = 0.3f;
        bossHp_slider.Value = EnemyManager.instance.GetAllEnemyHp();
        if (bossHp_slider.Value <= 0) HideBossHp();
        // Every hit starts a glide of its own, so that the trail keeps moving under steady fire.
        Tween.Timer(bossHpBg_slider, Lag).OnComplete(() => {
            if (bossHpBg_slider.Alive()) Tween.Field(bossHpBg_slider, nameof(Slider.Value), bossHp_slider.Value, Glide);
        });
    }

    public void HideBossHp() {
        if (GameManager.instance.OrNone()?.curLevelFloor is { Gone: false, isGuide: true }) return;
        SetExpSliderShow(true);
        bossHp.Active = false;
    }
}
