namespace Lanternwood.Game;

/// <summary>
/// Shows the screens that lie over a scene. Each panel is made once a scene; those that are shown stand on a stack, and the game stands
/// still while one of them wants it to. Toasts, the loading overlay and flying rewards come from here too.
/// </summary>
public sealed partial class UIManager : Component {
    private const float TipHeight = 300;

    private static UIManager? sInstance;

    /// <summary>What is open, the top first. Only to look at.</summary>
    public readonly Stack<BasePanel> mPanelStack = new();

    private readonly Dictionary<UIPanelType, string> mPanelPathDictionary = [];
    private readonly Dictionary<UIPanelType, BasePanel> mPanelPool = [];
    private Node? mUIRootTransform, mUIRootUITransform, mUIRootTopTransform;
    private BasePanel? loadingPanel;
    private VekWebView? mwv;

    /// <summary>The manager of the running scene, made when first asked for.</summary>
    public static UIManager Instance => sInstance.Alive() ? sInstance : sInstance = new Node(nameof(UIManager)).Add<UIManager>();
    public static UIManager GetInstance() => Instance;

    protected override void OnCreated() {
        ReadPanelPaths();
        mUIRootTransform = Node.Named("Canvas");
        if (mUIRootTransform is null) Log.Error("the scene has no canvas for panels");
        mUIRootUITransform = Layer(nameof(mUIRootUITransform));
        mUIRootTopTransform = Layer(nameof(mUIRootTopTransform));
    }

    /// <summary>Shows a panel on top of all others and returns it; none if there is no such panel.</summary>
    public BasePanel? PushPanel(UIPanelType panelType) {
        mPanelStack.TryPeek(out var covered);
        covered?.OnPause();
        if (GetPanel(panelType, false) is not { } panel) {
            covered?.OnResume();
            return null;
        }
        panel.OnEnter();
        panel.Node.ToFront();
        mPanelStack.Push(panel);
        CheckGamePause();
        return panel;
    }

    /// <summary>Closes the panel on top first, or all of them.</summary>
    public BasePanel? PushPanel(UIPanelType panelType, bool isPopCurrentPanel) {
        if (isPopCurrentPanel) PopCurrentPanel();
        else PopAllPanel();
        return PushPanel(panelType);
    }

    /// <summary>Leaves the panel below as it is: another one follows.</summary>
    public void PopCurrentPanel() {
        if (mPanelStack.TryPop(out var top)) top.OnExit();
    }

    public void PopAllPanel() {
        while (mPanelStack.TryPop(out var top)) top.OnExit();
    }

    /// <summary>Closes the panel on top and wakes the one below. False when nothing was open.</summary>
    public bool BackToLastPanel() {
        if (!mPanelStack.TryPop(out var top)) return false;
        top.OnExit();
        if (mPanelStack.TryPeek(out var below)) below.OnResume();
        CheckGamePause();
        return true;
    }

    /// <summary>The scene's one panel of a kind, made if need be; below the layer over all others if it is new and asked to be.</summary>
    public BasePanel? GetPanel(UIPanelType panelType, bool isTop) {
        if (mPanelPool.TryGetValue(panelType, out var known) && known.Alive()) return known;
        mPanelPool.Remove(panelType);
        string? path = mPanelPathDictionary.GetValueOrDefault(panelType);
        if (path is null || Templates.Load("PanelPrefab/" + path)?.Make(isTop ? mUIRootTopTransform : mUIRootUITransform).Get<BasePanel>() is not { } panel) {
            Log.Error($"找不到指定panel路径:{path ?? panelType.ToString()}");
            return null;
        }
        return mPanelPool[panelType] = panel;
    }

    /// <summary>Shows a panel over everything. It is not on the stack: nothing but its owner closes it, and it never holds the game.</summary>
    public BasePanel? ShowTopPanel(UIPanelType panelType) {
        if (GetPanel(panelType, true) is not { } panel) return null;
        panel.OnEnter();
        panel.Node.ToFront();
        CheckGamePause();
        return panel;
    }

    /// <summary>Holds the game while a panel that is seen wants it to stand still. Where no game runs, nothing happens.</summary>
    public bool CheckGamePause() {
        bool holds = false;
        foreach (var panel in mPanelStack) holds |= panel.Alive() && panel.Node.Active && panel.isPause;
        if (!GameManager.instance.Alive()) return holds;
        if (holds) GameManager.instance.PauseGame();
        else GameManager.instance.RestartGame();
        return holds;
    }

    /// <summary>A short message. Type 1 has a frame and takes the place of the one before; others are small and bare.</summary>
    public Text? ShowTip(string str, int type, float offsetY) {
        this.SendEvent("ClearTip");
        if (FromPool("TipTxt", new(0, offsetY, 0))?.Get<TipTxt>() is not { } tip) return null;
        tip.Init(str, type);
        return tip.tipTxt;
    }

    public void ShowLoading() => loadingPanel = ShowTopPanel(UIPanelType.LOADING_PANEL);

    /// <summary>Ends the overlay, however often it was asked for.</summary>
    public void CloseLoading() {
        if (loadingPanel.Alive() && loadingPanel.Node.Active) loadingPanel.OnExit();
    }

    /// <summary>Lets what the player got fly to its counter.</summary>
    public void ShowGetResoure(int type, int num) => FromPool("GetCoinDiamond", default)?.Get<GetCoinDiamond>()?.Init(type, num);

    public void ShowWebView(string url, int type) {
        mwv = Node.FirstInScene<VekWebView>() ?? ObjectPool.GetInstance().GetObj("VekWebView", default, Quaternion.Identity, mUIRootTopTransform)?.Get<VekWebView>();
        if (mwv is null) return;
        mwv.Node.Active = true;
        mwv.Load(url, type);
    }

    protected override void OnFrame() {
        if (!GameManager.instance.Alive() || !GameManager.instance.noSDK) return;
        if (Input.WentDown(Key.C)) GameLoginManager.SyncSave((_, _) => ShowTip("上传成功", 1, TipHeight), false);
        if (Input.WentDown(Key.R)) NubiroLoginManager.UploadScore(NubiroLoginManager.TestRanking, 1111, "", _ => ShowTip("成功", 1, TipHeight));
        if (Input.WentDown(Key.G))
            NubiroLoginManager.GetUserRank(NubiroLoginManager.TestRanking, rank => {
                Log.Message(rank);
                ShowTip("成功", 1, TipHeight);
            });
    }

    private Node? FromPool(string name, Vector3 place) {
        var made = ObjectPool.GetInstance().GetObj(name, place, Quaternion.Identity, mUIRootTransform);
        made?.ToFront();
        return made;
    }

    /// <summary>A sheet over the whole canvas that panels lie on.</summary>
    private Node Layer(string name) => mUIRootTransform?.Find(name) ?? new Node(name, mUIRootTransform) {
        Rect = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, SizeDelta = Vector2.Zero },
    };
}
