namespace Lanternwood.Game;

/// <summary>A rung of a hero's endless ladder.</summary>
public sealed class GiftItem : Component {
    private const int TenDrawBox = 4;
    // Where each kind begins in giftImageList.
    private const int FirstBox = 2, FirstItem = 5, FirstEquip = 11;

    /// <summary>By an item gift's id, from 1.</summary>
    private static readonly ItemType[] items = [ItemType.武器强化劵, ItemType.防具强化劵, ItemType.戒指强化劵, ItemType.鞋子强化劵, ItemType.复活卷轴, ItemType.无尽门票];

    /// <summary>The way from the rung before to this one.</summary>
    [Authored] public Slider press = null!;
    [Authored] public Text giftLayer = null!, giftCount = null!;
    [Authored] public Image giftIcon = null!;
    [Authored] public Node GetImage = null!;
    [Authored] public Button giftButton = null!;
    /// <summary>Out of reach, claimable.</summary>
    [Authored] public List<Picture?> giftBtnImage = [];
    /// <summary>Coins, diamonds, three boxes, six items, equipment of five qualities.</summary>
    [Authored] public List<Picture?> giftImageList = [];
    public PresonItem parent = null!;
    public int leftLayer, rightLayer;

    private DynamicEndlessReward rung = null!;

    public int index => rung.Id;
    private GiftRole Gift => rung.StaticInfo.GiftOf(parent.personWho);

    public void Init(PresonItem prosonWho, DynamicEndlessReward record, int leftInt) {
        parent = prosonWho;
        rung = record;
        leftLayer = leftInt;
        rightLayer = record.StaticInfo.lv;
        SetPress();
        SetGiftInfo(Gift);
        CheckGet();
    }

    public void SetPress() {
        int span = Math.Max(rightLayer - leftLayer, 0);
        press.Value = Math.Clamp(parent.nowLayer - leftLayer, 0, span) / (float)Math.Max(span, 1);
    }

    public void SetGiftInfo(GiftRole info) {
        giftLayer.Value = $"{rightLayer}";
        giftCount.Value = info is { type: EndlessGiftType.Box, id: TenDrawBox } ? "X10" : $"X{info.number}";
        int? picture = info.type switch {
            EndlessGiftType.Coins => 0,
            EndlessGiftType.Diamonds => 1,
            EndlessGiftType.Box when info.id is >= 1 and <= TenDrawBox => FirstBox + (int)PictureOf(info.id),
            EndlessGiftType.Item when info.id >= 1 && info.id <= items.Length => FirstItem + info.id - 1,
            EndlessGiftType.Equipment => FirstEquip + Math.Clamp(StaticGroup<EquipInfo>.GetStaticInfoById(info.id)?.quality ?? 1, 1, 5) - 1,
            _ => null,
        };
        if (picture is { } i) giftIcon.Picture = giftImageList[i];
    }

    /// <summary>The ten-draw box looks like the master box.</summary>
    private static BoxType PictureOf(int box) => box == TenDrawBox ? BoxType.大师宝箱 : (BoxType)(box - 1);

    public RungState IsCanGet() => EndlessManager.GetRoleEndlessRewardState(parent.personWho, index);

    public void CheckGet() {
        var state = IsCanGet();
        GetImage.Active = state == RungState.Claimed;
        giftButton.Node.Active = state != RungState.Empty;
        giftButton.Interactable = state == RungState.Claimable;
        giftButton.Get<Image>()!.Picture = giftBtnImage[giftButton.Interactable ? 1 : 0];
        giftIcon.Alpha = state == RungState.Claimed ? 0.4f : 1;
        RotateAni(giftButton.Interactable);
    }

    public void RotateAni(bool isPlay) {
        Wiggle.Stop(giftButton.Node);
        if (isPlay) Wiggle.Start(giftButton.Node, degrees: 10, pause: 1);
    }

    [Operation]
    public void OnClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        if (IsCanGet() != RungState.Claimable) return;
        rung.getPlayerList.Add(parent.personWho);
        rung.Save();
        GetGift();
        CheckGet();
    }

    private void GetGift() {
        var gift = Gift;
        var profile = UserDataManager.instance;
        switch (gift.type) {
            case EndlessGiftType.Coins:
                profile.AddCoin(gift.number, playAnim: true);
                break;
            case EndlessGiftType.Diamonds:
                profile.AddDiamond(gift.number, playAnim: true);
                break;
            case EndlessGiftType.Box when gift.id is >= 1 and <= TenDrawBox:
                BoxOpenPanel.Open(EquipManager.instance.GetBox(gift.id, isAd: true), PictureOf(gift.id));
                break;
            case EndlessGiftType.Item when gift.id >= 1 && gift.id <= items.Length:
                profile.AddUserItem(items[gift.id - 1], gift.number, playAnim: true);
                break;
            case EndlessGiftType.Equipment when StaticGroup<EquipInfo>.GetStaticInfoById(gift.id) is { } row:
                GrantPiece(row);
                break;
        }
        ChapterSelect.instance?.RefrshRewardIcon();
    }

    private static void GrantPiece(EquipInfo row) {
        if (EquipManager.instance.GetEquipData(row.type, row.quality, unlessEntry: false, equipLv: -1) is not { } piece) return;
        EquipManager.instance.GetEquip(piece, isSave: true);
        EquipItemDetailPanel.ShowResult(piece);
    }
}
