namespace Lanternwood.Game;

/// <summary>The server's packs, a card on each page.</summary>
public sealed class CloudControlGiftPanel : BasePanel {
    public const string CloseEvent = "CloseCloudPanel";
    private const string UnseenMark = "红点_red";

    [Authored] public PageView pageView = null!;
    [Authored] public Node activityParent = null!, pagePointParent = null!;
    /// <summary>Another page, the current one.</summary>
    [Authored] public List<Picture?> pagePoints = [];
    public readonly List<Activity> activityList = [];
    public readonly List<Button> pagePointList = [];
    public int curIndex;

    protected override void OnCreated() {
        base.OnCreated();
        this.AddEventListener(CloseEvent, _ => OnClickReturn());
    }

    public void Init() {
        ActivityManager.RefreshByLocal();
        if (ActivityManager.IsActivityAvailable) RefreshByActivityData();
        else {
            UIManager.Instance.ShowTip("UI_云控礼包_活动结束提示".ToText());
            Close();
        }
    }

    public void RefreshByActivityData() {
        foreach (var old in activityList.Concat<Component>(pagePointList)) old.Node.Destroy();
        activityList.Clear();
        pagePointList.Clear();
        var packs = ActivityManager.ActivityAvailableDataList ?? [];
        pageView.Init(packs.Count);
        pageView.pageTo(0);
        foreach (var (index, pack) in packs.Index()) {
            var card = Templates.Load("PanelPrefab/TimeGiftPanel/activity")!.Make(activityParent).Get<Activity>()!;
            card.Init(pack);
            activityList.Add(card);
            var point = Templates.Load("PanelPrefab/TimeGiftPanel/pagePoint")!.Make(pagePointParent).Get<Button>()!;
            point.Node.Find(UnseenMark)!.Active = !ActivityManager.cloudShowedActivity.Value.Contains(pack.activityid);
            point.Clicked.Add(() => OnClickPagePoint(index));
            pagePointList.Add(point);
        }
        pagePointParent.GetOrAdd<Group>().Alpha = pagePointList.Count > 1 ? 1 : 0;
        RefreshPagePoint(0);
    }

    protected override void OnFrame() {
        if (pageView.GetPageIndex() != curIndex) RefreshPagePoint(pageView.GetPageIndex());
    }

    public void RefreshPagePoint(int curIndex) {
        this.curIndex = curIndex;
        if (curIndex < 0 || curIndex >= activityList.Count) return;
        foreach (var (index, point) in pagePointList.Index()) point.Node.Find("dot")!.Get<Image>()!.Picture = pagePoints[index == curIndex ? 1 : 0];
        ActivityManager.MarkSeen(activityList[curIndex].activityData);
        pagePointList[curIndex].Node.Find(UnseenMark)!.Active = false;
    }

    public void OnClickPagePoint(int index) {
        ExTools.ButtonSound("Sound/sound_btn");
        RefreshPagePoint(index);
        PageToAniExtra(index);
    }

    public void PageToAniExtra(int index) {
        EventTracker.TrackEvent("LimitedbagShow", activityList[index].activityData.activityid);
        pageView.pageToAni(index);
    }

    [Operation]
    public void OnClickReturn() {
        if (IsOnTop) Close();
    }
}
