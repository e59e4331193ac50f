namespace Lanternwood.Game;

/// <summary>
/// The frame around a ranking page, with a switch between this period and the last. A desktop has no embedded browser: the frame
/// lists the rows of the page's table, and a page on a real server also opens in the system's browser.
/// </summary>
[Order(ChannelOverlay.FrameOrder)]
public sealed class VekWebView : Component {
    private const float TitleHeight = 100;
    private const int TimeoutSeconds = 15;
    /// <summary>A short list goes on with places that are still free.</summary>
    private const int LeastRows = 5;
    private const float FreeAlpha = 0.5f;

    public WebPageType type;
    /// <summary>Margins of the page in canvas units.</summary>
    [Authored] public float top, bottom, left, right;
    [Authored] public Node TopGO = null!;
    [Authored] public Text title = null!;
    /// <summary>The ranking shown is this period's.</summary>
    public bool isNew = true;
    [Authored] public Button btn_change = null!;
    [Authored] public Node page = null!, rows = null!;
    /// <summary>Stands in for the rows: loading, empty or failed.</summary>
    [Authored] public Text notice = null!;

    // Tells the reply to the latest request from earlier ones.
    private int loadNumber;
    /// <summary>Of the page that is shown; none while there is none.</summary>
    private string? address;

    protected override void OnCreated() {
        btn_change.Node.Active = true;
        // Scores that waited for a login arrive only after the page that the player logged in for.
        this.AddEventListener(VekGameService.ScoreDeliveredEvent, _ => {
            if (address is not null) FetchPage(address);
        });
    }

    protected override void OnFrame() {
        if (Input.TakePress(Key.Escape)) Close();
    }

    public void Load(string url, WebPageType typeNum) {
        type = typeNum;
        if (type is WebPageType.ThisPeriod or WebPageType.LastPeriod) {
            title.Value = (type == WebPageType.ThisPeriod ? "本期排行榜" : "上期排行榜").ToText();
            btn_change.Text = (type == WebPageType.ThisPeriod ? "UI_排行榜_看上期" : "UI_排行榜_看本期").ToText();
            top = TitleHeight;
            TopGO.Active = true;
        }
        PlacePage();
        ClosePage();
        if (!NubiroLoginManager.IsRankingPage(url)) {
            ShowNotice("UI_排行榜_加载失败");
            return;
        }
        if (!ServiceSettings.IsBuiltIn) Device.OpenPage(url);
        FetchPage(url);
    }

    private void FetchPage(string url) {
        ClosePage();
        address = url;
        int number = loadNumber;
        HttpSender.DefaultInstance.HttpGet(null, url, null, response => {
            if (this.Alive() && number == loadNumber) ShowPage(response.Text);
        }, TimeoutSeconds);
    }

    [Operation]
    public void OnChangeClick() {
        ExTools.ButtonSound("Sound/sound_btn");
        ClosePage();
        bool toThisPeriod = !isNew;
        isNew = toThisPeriod;
        int number = loadNumber;
        this.DelayCall(0, () => {
            if (number != loadNumber) return;
            var ranking = StaticGroup<StaticInfoLeaderboard>.GetStaticInfoById(GameManager.instance.GetEndlessLeaderboardScene(toThisPeriod));
            string? link = NubiroLoginManager.GetLeaderboardLink(ranking?.CurrentPlatformID ?? "", toThisPeriod);
            UIManager.Instance.ShowWebView(link ?? "", toThisPeriod ? WebPageType.ThisPeriod : WebPageType.LastPeriod);
        });
    }

    [Operation]
    public void Close() {
        ExTools.ButtonSound("Sound/sound_btn_return");
        ClosePanel();
    }

    public void ClosePanel() {
        isNew = true;
        ClosePage();
        ObjectPool.GetInstance().RecycleObj(Node);
    }

    /// <summary>What a page's scripts say is not listened to.</summary>
    public void ShowMsg(string info) { }

    /// <summary>The margins are rounded up to whole pixels.</summary>
    private void PlacePage() {
        var scale = Node.Named("Canvas")?.LocalScale ?? Vector3.One;
        page.Rect!.OffsetMin = new(MathF.Ceiling(scale.X * left) / scale.X, MathF.Ceiling(scale.Y * bottom) / scale.Y);
        page.Rect.OffsetMax = -new Vector2(MathF.Ceiling(scale.X * right) / scale.X, MathF.Ceiling(scale.Y * top) / scale.Y);
    }

    private void ClosePage() {
        loadNumber++;
        address = null;
        for (int i = rows.Children.Count - 1; i >= 0; i--) rows.Children[i].Destroy();
        ShowNotice("UI_加载界面_请稍候");
    }

    private void ShowPage(string? html) {
        var entries = RankingRow.Parse(html ?? "");
        foreach (var entry in entries) AddRow(entry);
        for (int rank = entries.Count + 1; entries.Count > 0 && rank <= LeastRows; rank++)
            AddRow(new($"{rank}", "UI_排行榜_空位".ToText(), "–", IsOwn: false)).GetOrAdd<Group>().Alpha = FreeAlpha;
        if (entries.Count > 0) notice.Node.Parent!.Active = false;
        else ShowNotice(html?.Contains("<table") == true ? "UI_排行榜_暂无" : "UI_排行榜_加载失败");
    }

    private Node AddRow(RankingRow entry) {
        var row = Templates.Load("PanelPrefab/Platform/RankingRow")!.Make(rows);
        row.Find("own")!.Active = entry.IsOwn;
        row.Find("crown")!.Active = entry.Rank == "1";
        row.Find("rank")!.Get<Text>()!.Value = entry.Rank;
        row.Find("name")!.Get<Text>()!.Value = entry.IsOwn ? "UI_排行榜_自己".ToText() : entry.Name;
        row.Find("score")!.Get<Text>()!.Value = entry.Score;
        return row;
    }

    private void ShowNotice(string textId) {
        notice.Node.Parent!.Active = true;
        notice.Value = textId.ToText();
    }
}
