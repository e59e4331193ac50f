namespace Lanternwood.Game;

/// <summary>The chest in the last room of a chapter. Its panel decides what it spills.</summary>
public sealed class PassChapterBox : Component {
    private const int CoinDrops = 5;

    public static PassChapterBox? instance { get => field.OrNone(); private set; }

    /// <summary>The hero has touched it.</summary>
    public bool haveGet;
    public EquipItemInfo? equipItemInfo;
    public Animator? animator;
    public int coinNum;

    protected override void OnCreated() {
        instance = this;
        animator = Get<Animator>();
    }

    public void CreateBox() {
        haveGet = false;
        animator?.Play("ShowBox");
    }

    protected override void OnTriggerEnter(Collider other) {
        if (haveGet || other.Node.Tag != "Player") return;
        haveGet = true;
        UIManager.Instance.PushPanel(UIPanelType.CUSTOMS_REWARD_PANEL);
    }

    public void OnOpenBox(int equipNum, int _coinNum) {
        if (animator is null) return;
        animator.Play("OpenBox");
        MusicManager.PlaySound("Sound/宝箱_打开");
        coinNum = _coinNum;
        ParticleManager.PlayParticleBySelf("fx_baoxiang", Node);
        BattleDataManager.instance.StandingEvent.Value = FloorEvent.None;
        var level = LevelManager.instance;
        level.CreateCoinAndHeart(CoinDrops, RewardItemType.金币, Node, isEnemy: false);
        level.CoinFly(coinNum);
        level.CreateCoinAndHeart(equipNum, RewardItemType.宝石, Node, isEnemy: false, equipItemInfo: equipItemInfo);
        MusicManager.PlaySound("Sound/宝箱_打开");
    }

    [Operation] public void BoxDown() => MusicManager.PlaySound("Sound/宝箱_落地");
    [Operation] public new void Destroy() => Node.Destroy();
}
