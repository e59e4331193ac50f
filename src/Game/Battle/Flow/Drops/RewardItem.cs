namespace Lanternwood.Game;

/// <summary>Something that lies on the floor, spins, and flies to the hero when its time has come.</summary>
public sealed class RewardItem : Component {
    private const float RiseTime = 0.4f, RiseHeight = 5, Reached = 0.1f;
    /// <summary>Seconds that everything but an enemy's drop lies still.</summary>
    private const float Rest = 1;
    private const string PictureChild = "picture", KindChild = "类型";

    private static readonly Color[] qualityColors = [
        Color.Parse("#AAABAB"), Color.Parse("#71F484"), Color.Parse("#73F0F5"), Color.Parse("#EB4BC4"), Color.Parse("#FFE334"),
    ];

    /// <summary>Degrees a second.</summary>
    [Authored] public float rotateSpeed = 50;
    [Authored] public float flySpeed = 100;
    /// <summary>A heart's health, a piece of equipment's quality.</summary>
    public int effectValue;
    public EquipType equipType;
    public EquipPart equipPart;
    public int equipLv;
    public RewardItemType rewardItemType;
    /// <summary>Dropped by an enemy: it waits until the room is cleared.</summary>
    public bool isEnemy;
    public float spawnTime, timer;
    public bool isFly;
    /// <summary>Still in the air on its way to the floor: whoever threw it moves it.</summary>
    public bool isThrown;
    public Trail? trailRenderer;
    private bool isTaken;

    protected override void OnCreated() => trailRenderer = Node.Child(0)?.Get<Trail>();

    protected override void OnEnabled() {
        timer = 0;
        isThrown = isTaken = false;
        Node.LocalPosition = Vector3.Zero;
        spawnTime = Time.Now;
    }

    protected override void OnFrame() {
        if (!GameManager.instance.Alive() || GameManager.instance.player is not { } hero || !hero.Alive()) return;
        isFly = isEnemy && rewardItemType != RewardItemType.红心 ? hero.isCoinFly : Time.Now - spawnTime > Rest;
        Node.Turn(0, rotateSpeed * Time.Delta, 0);
        if (isThrown) return;
        if (isFly && timer < RiseTime) {
            Node.LocalPosition += new Vector3(0, RiseHeight / RiseTime * Time.Delta, 0);
            timer += Time.Delta;
        }
        if (timer < RiseTime) return;
        if (trailRenderer is not null) trailRenderer.Enabled = true;
        Node.LocalPosition = Space.Towards(Node.LocalPosition, hero.Node.Position, flySpeed * Time.Delta);
        if (Vector3.Distance(Node.Position, hero.Node.Position) >= Reached) return;
        if (trailRenderer is not null) trailRenderer.Enabled = false;
        HitPlayer();
    }

    private void HitPlayer() {
        var hero = GameManager.instance.player;
        switch (rewardItemType) {
            case RewardItemType.金币:
                // What the coins are worth is granted when the room is cleared.
                Camera.Main?.Node.Get<CameraAdjust>()?.Shake(0.76f);
                MusicManager.PlaySound("Sound/金币_收拢");
                LevelManager.instance.coinList.Remove(Node);
                break;
            case RewardItemType.红心:
                MusicManager.PlaySoundA("Sound/sound_heart");
                hero.ReplyHp(effectValue, true);
                break;
        }
        Take();
        ObjectPool.GetInstance().RecycleObj(Node);
    }

    /// <summary>
    /// Gives the hero what he keeps after the run, once: when it reaches him, or before, when a continued run would not find it again.
    /// </summary>
    public void Take() {
        if (isTaken) return;
        isTaken = true;
        var record = BattleDataManager.instance;
        switch (rewardItemType) {
            case RewardItemType.钻石:
                record.CurrentDiamond.Value++;
                break;
            case RewardItemType.卷轴:
                record.EquipPartList.Value.Add(equipPart);
                record.EquipPartList.Save();
                break;
            case RewardItemType.宝石 when isEnemy:
                record.EquipItemList.Value.Add(new((int)equipType, effectValue, equipLv));
                record.EquipItemList.Save();
                break;
        }
    }

    /// <summary>By the part that a scroll is for, or the quality of equipment.</summary>
    public void ChangeImage(int value) => ChangeImage(value, "");
    public void ChangeImage(int value, int levelClass) => ChangeImage(value, "_" + levelClass);

    private void ChangeImage(int value, string suffix) {
        if (rewardItemType == RewardItemType.宝石) {
            Show(PictureChild, $"UIIcon/Item/Equip/equip_bg_{value}{suffix}");
            Show(KindChild, $"UIIcon/Item/Equip/equip_icon_{(int)equipType}");
        }
        // Between the scrolls of the fourth and the fifth part lie four other items.
        else if (rewardItemType == RewardItemType.卷轴) Show(PictureChild, "UIIcon/Item/Scroll/item_" + (value < 5 ? value : value + 4));
    }

    private void Show(string child, string picture) => Node.Find(child)?.Get<Sprite>()?.Picture = Pictures.Load(picture);

    public void ChangeTrailRenderer(int value) {
        if (trailRenderer is null) return;
        if (value >= 1 && value <= qualityColors.Length) trailRenderer.StartColor = qualityColors[value - 1];
        trailRenderer.EndColor = trailRenderer.StartColor;
    }
}
