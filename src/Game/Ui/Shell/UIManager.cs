namespace Lanternwood.Game;

/// <summary>
/// Shows the screens that lie over a scene. Each panel is made once a scene; those that are shown stand on a stack, and the game stands
/// still while one of them wants it to. Toasts, the loading overlay and flying rewards come from here too.
/// </summary>
public sealed partial class UIManager : Component {
    /// <summary>Above the middle of the screen.</summary>
    private const float TipHeight = 300;

    private static UIManager? sInstance;

    /// <summary>The open panels, the top first. Read only.</summary>
    public readonly Stack<BasePanel> mPanelStack = new();

    /// <summary>The template of each panel, below PanelPrefab/.</summary>
    public readonly Dictionary<UIPanelType, string> mPanelPathDictionary = [];

    private readonly Dictionary<UIPanelType, BasePanel> mPanelPool = [];
    private Node? mUIRootTransform, mUIRootUITransform, mUIRootTopTransform;
    private BasePanel? loadingPanel;
    private VekWebView? mwv;

    /// <summary>The manager of the running scene, made when first asked for.</summary>
    public static UIManager Instance {
        get {
            if (!sInstance.Alive()) sInstance = new Node(nameof(UIManager)).Add<UIManager>();
            return sInstance;
        }
    }
    public static UIManager GetInstance() => Instance;

    public bool IsWebViewShown => mwv.Alive() && mwv.Node.Active;
    [MemberNotNullWhen(true, nameof(loadingPanel))]
    public bool IsLoading => loadingPanel.Alive() && loadingPanel.Node.Active;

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
        if (GetPanel(panelType, isTop: false) is not { } panel) {
            covered?.OnResume();
            return null;
        }
        panel.OnEnter();
        panel.Node.ToFront();
        mPanelStack.Push(panel);
        CheckGamePause();
        return panel;
    }

    /// <summary>Shows a panel and returns it as its class; null, with an error line, if it is missing or of another class.</summary>
    public T? Push<T>(UIPanelType panelType) where T : BasePanel => As<T>(PushPanel(panelType));
    public T? Push<T>(UIPanelType panelType, bool isPopCurrentPanel) where T : BasePanel => As<T>(PushPanel(panelType, isPopCurrentPanel));

    private static T? As<T>(BasePanel? panel) where T : BasePanel {
        if (panel is not (null or T)) Log.Error($"{panel.Node.Name} is a {panel.GetType().Name}, not a {typeof(T).Name}");
        return panel as T;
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

    /// <summary>Closes the panel on top and resumes the one below. False when nothing was open.</summary>
    public bool BackToLastPanel() {
        if (!mPanelStack.TryPop(out var top)) return false;
        top.OnExit();
        if (mPanelStack.TryPeek(out var below)) below.OnResume();
        CheckGamePause();
        return true;
    }

    /// <summary>The scene's one panel of a kind, made on first use: in the top layer if asked, else in the layer of the stack.</summary>
    public BasePanel? GetPanel(UIPanelType panelType, bool isTop) {
        if (mPanelPool.TryGetValue(panelType, out var known) && known.Alive()) return known;
        mPanelPool.Remove(panelType);
        string? path = mPanelPathDictionary.GetValueOrDefault(panelType);
        var template = path is null ? null : Templates.Load("PanelPrefab/" + path);
        if (template?.Make(isTop ? mUIRootTopTransform : mUIRootUITransform).Get<BasePanel>() is not { } panel) {
            Log.Error($"找不到指定panel路径:{path ?? panelType.ToString()}");
            return null;
        }
        mPanelPool[panelType] = panel;
        return panel;
    }

    /// <summary>Shows a panel over everything. It is not on the stack: nothing but its owner closes it, and it never pauses the game.</summary>
    public BasePanel? ShowTopPanel(UIPanelType panelType) {
        if (GetPanel(panelType, isTop: true) is not { } panel) return null;
        panel.OnEnter();
        panel.Node.ToFront();
        CheckGamePause();
        return panel;
    }

    /// <summary>Pauses the game while a visible panel on the stack asks for it, else resumes it. Does nothing before the game root exists.</summary>
    public bool CheckGamePause() {
        bool pauses = false;
        foreach (var panel in mPanelStack) pauses |= panel.Alive() && panel.Node.Active && panel.isPause;
        if (!GameManager.instance.Alive()) return pauses;
        if (pauses) GameManager.instance.PauseGame();
        else GameManager.instance.RestartGame();
        return pauses;
    }

    /// <summary>A short message. The offset counts up from the middle of the screen.</summary>
    public Text? ShowTip(string str, TipStyle type = TipStyle.Framed, float offsetY = TipHeight) {
        this.SendEvent("ClearTip");
        if (FromPool("TipTxt", new(0, offsetY, 0))?.Get<TipTxt>() is not { } tip) return null;
        tip.Init(str, type);
        return tip.tipTxt;
    }

    public void ShowLoading() => loadingPanel = ShowTopPanel(UIPanelType.LOADING_PANEL);

    /// <summary>Ends the overlay, however often it was asked for.</summary>
    public void CloseLoading() {
        if (IsLoading) loadingPanel.OnExit();
    }

    /// <summary>Lets what the player got fly to its counter.</summary>
    public void ShowGetResoure(ResourceType type, int num) => FromPool("GetCoinDiamond", default)?.Get<GetCoinDiamond>()?.Init(type, num);

    public void ShowWebView(string url, WebPageType type) {
        mwv = Node.FirstInScene<VekWebView>()
            ?? ObjectPool.GetInstance().GetObj("VekWebView", default, Quaternion.Identity, mUIRootTopTransform)?.Get<VekWebView>();
        if (mwv is null) return;
        mwv.Node.Active = true;
        mwv.Load(url, type);
    }

    protected override void OnFrame() {
        if (!GameManager.instance.Alive() || !GameManager.instance.noSDK) return;
        if (Input.WentDown(Key.C)) GameLoginManager.SyncSave((_, _) => ShowTip("上传成功"), isGuest: false);
        if (Input.WentDown(Key.R)) NubiroLoginManager.UploadScore(NubiroLoginManager.TestRanking, 1111, "", _ => ShowTip("成功"));
        if (Input.WentDown(Key.G))
            NubiroLoginManager.GetUserRank(NubiroLoginManager.TestRanking, rank => {
                Log.Message($"{rank?.value} at rank {rank?.rank}");
                ShowTip("成功");
            });
    }

    private Node? FromPool(string name, Vector3 position) {
        var made = ObjectPool.GetInstance().GetObj(name, position, Quaternion.Identity, mUIRootTransform);
        made?.ToFront();
        return made;
    }

    /// <summary>A full-screen parent for panels.</summary>
    private Node Layer(string name) => mUIRootTransform?.Find(name) ?? new Node(name, mUIRootTransform) {
        Rect = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, SizeDelta = Vector2.Zero },
    };
}
