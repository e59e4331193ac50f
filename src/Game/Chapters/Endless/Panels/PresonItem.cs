namespace Lanternwood.Game;

/// <summary>One hero's endless reward ladder, seen four rungs at a time.</summary>
public sealed class PresonItem : Component {
    private const int RungsPerPage = 4;
    private const float PageWidth = 480.8f, SlideTime = 0.2f;

    [Authored] public Image Bg = null!, icon = null!, maskImage = null!;
    [Authored] public Text bestScore = null!, lockText = null!;
    [Authored] public Template giftItem = null!;
    [Authored] public Node itemGroup = null!, maskLock = null!, leftBtn = null!, rightBtn = null!;
    public PlayerRole personWho;
    /// <summary>The hero's best floor.</summary>
    public int nowLayer;
    public List<GiftItem> ItemList = [];
    /// <summary>From 1.</summary>
    public int nowPageIndex, maxPageCount;

    /// <summary>A rung can be claimed.</summary>
    public bool HasGift => ItemList.Exists(static rung => rung.IsCanGet() == RungState.Claimable);

    public void Init(PlayerRole player) {
        personWho = player;
        nowLayer = EndlessManager.BestFloor(player);
        Bg.Picture = Pictures.Load($"EndlessGift/endless_gift_bg_{(int)player}");
        maskImage.Picture = Pictures.Load($"EndlessGift/side_cut_{(int)player}");
        bestScore.Value = "UI_无尽界面_最高层数".ToText(nowLayer);
        int floorBefore = 0;
        foreach (var (i, rung) in EndlessManager.Rungs.Index()) {
            if (i == ItemList.Count) ItemList.Add(giftItem.Make(itemGroup).Get<GiftItem>()!);
            ItemList[i].Init(this, rung, floorBefore);
            floorBefore = rung.StaticInfo.lv;
        }
        setIcon();
        maxPageCount = PageOf(ItemList.Count - 1);
        SetItemGroupPos();
        RefrshBtnAndMask();
    }

    private static int PageOf(int position) => position / RungsPerPage + 1;

    public void setIcon() {
        icon.Picture = personWho.Avatar();
        lockText.Value = "UI_无尽奖励_奖励锁定提示".ToText(personWho.Name());
    }

    public void checkLock() {
        maskLock.Active = !UserDataManager.instance.HaveRole(personWho);
        if (maskLock.Active) rightBtn.Active = false;
    }

    /// <summary>Shows the first claimable rung, or else the last claimed one.</summary>
    public void SetItemGroupPos() {
        int position = ItemList.FindIndex(static rung => rung.IsCanGet() == RungState.Claimable);
        if (position < 0) position = ItemList.FindLastIndex(static rung => rung.IsCanGet() == RungState.Claimed);
        nowPageIndex = PageOf(Math.Max(position, 0));
        RefrshContentPos(haveAni: false);
    }

    public void RefrshContentPos(bool haveAni) {
        Vector2 to = new(-PageWidth * (nowPageIndex - 1), 0);
        Tweens.Kill(itemGroup);
        if (haveAni) Tween.Anchored(itemGroup, to, SlideTime).Unscaled();
        else itemGroup.Rect!.AnchoredPosition = to;
    }

    public void RefrshBtnAndMask() {
        leftBtn.Active = nowPageIndex > 1;
        rightBtn.Active = nowPageIndex < maxPageCount;
        maskImage.Node.Active = rightBtn.Active;
        checkLock();
    }

    [Operation] public void UpPage() => Turn(-1);
    [Operation] public void NextPage() => Turn(1);

    private void Turn(int pages) {
        ExTools.ButtonSound("Sound/sound_btn");
        nowPageIndex = Math.Clamp(nowPageIndex + pages, 1, maxPageCount);
        RefrshContentPos(haveAni: true);
        RefrshBtnAndMask();
    }
}
