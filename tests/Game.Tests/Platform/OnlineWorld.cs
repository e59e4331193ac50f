using Lanternwood.Bot;
using Lanternwood.Pack;
using Lanternwood.Server;
using Lanternwood.Services;

namespace Lanternwood.Game.Tests;

/// <summary>The game's services and an empty canvas, talking to the test server over real HTTP. Begin with <see cref="Launch"/>.</summary>
public abstract class OnlineWorld : GameWorld {
    protected readonly Screen screen = new();
    protected readonly TestServer server;
    /// <summary>Analytics events of all launches, as "name value".</summary>
    protected readonly List<string> events = [];
    /// <summary>How often the login has let the game start since the launch.</summary>
    protected int starts;
    /// <summary>The folders and web pages that the game has asked the system to show.</summary>
    protected readonly List<string> opened = [];

    protected OnlineWorld() {
        VekUtils.CopyDirectory(Path.Combine(Resources.Locate(), "services"), Folder("offers"), overwriteExisting: true);
        Device.Shell = opened.Add;
        server = new TestServer(new ServiceContext(Folder("server"), Folder("offers"), () => ServerTime ?? TestClock.Noon));
    }

    /// <summary>Changes what the server offers.</summary>
    protected void Offer(string name, string json) => File.WriteAllText(Folder($"offers/{name}.json"), json);

    /// <summary>Packs the given files of a resources folder with the packing tool, and puts the package on the server.</summary>
    protected void PublishTables(string version, params (string Path, string Text)[] files) {
        string resources = Folder("release " + version);
        foreach (var (path, text) in files) {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(resources, path))!);
            File.WriteAllText(Path.Combine(resources, path), text);
        }
        Releases.PublishTables(version, TablePackage.Pack(resources, version, server.Host.Context.Keys.PackagePassword));
    }

    protected ReleaseStore Releases => new(server.Host.Context);
    protected DateTimeOffset? ServerTime { get; set; }
    protected static LoginPanel? Login => Screen.Top as LoginPanel;

    /// <summary>Ends the running game and starts one on a data folder.</summary>
    /// <param name="settings">More lines for services.ini.</param>
    /// <param name="isBuiltIn">Without a services.ini, on the services inside the program.</param>
    protected void Launch(string device = "data", string user = "ann", string settings = "", bool isOnline = true, bool isBuiltIn = false) {
        Loop.End();
        Startup.Reset();
        Loop.Init(Resources.Locate());
        Assert.True(DataFolderLock.Take(Folder(device)));
        string settingsFile = Folder($"{device}/{ServiceSettings.FileName}");
        if (isBuiltIn) File.Delete(settingsFile);
        else File.WriteAllText(settingsFile, $"{server.Settings}[Channel]\nUser={user}\n{settings}");
        Background.IsAwaited = true;
        StoredSettings.Init();
        ServiceSettings.Init(isBuiltIn ? BuiltInServices.Open : null);
        Device.Online = () => isOnline;
        EventTracker.Tracked += (name, value) => events.Add($"{name} {value}".TrimEnd());
        BeforeBootstrap();
        VekUtils.Init();
        ObjectPool.Init();
        new Node("Canvas").Add<Canvas>();
        starts = 0;
        GameLoginLogic.OnLoginPanelOpen = () => {
            var panel = UIManager.Instance.Push<LoginPanel>(UIPanelType.LOGIN_PANEL)!;
            panel.startGameCallfunc = () => starts++;
            GameLoginLogic.loginCallbacker = panel;
        };
        Frames(5);
    }

    /// <summary>At every launch, before the game's services are set up.</summary>
    protected virtual void BeforeBootstrap() { }

    /// <summary>Presses the start screen's buttons and waits until the login has ended, however it ends.</summary>
    protected void LogInAtStart() {
        GameLoginLogic.CheckToAutoLogin();
        GameLoginLogic.ClickStartGameButton();
        PressLogIn();
    }

    protected void PressLogIn() {
        screen.Tap("LoginPanel/channel");
        screen.Until(static () => Login?.curStatus != GameLoginPanelStatus.登录中);
    }

    /// <summary>Starts something that answers later, and waits for its one answer.</summary>
    protected T Await<T>(Action<Action<T>> start) {
        List<T> answers = [];
        start(answers.Add);
        screen.Until(() => answers.Count > 0);
        Frames(5);
        return Assert.Single(answers);
    }

    /// <summary>For requests that are not awaited: steps short frames until the condition holds, and breaks off what gets no answer.</summary>
    protected void SpinUntil(Func<bool> condition, string what, bool dropsConnections = true) => Assert.True(SpinWait.SpinUntil(() => {
        Loop.Frame(0.001f);
        if (dropsConnections) server.DropConnections();
        return condition();
    }, TimeSpan.FromSeconds(20)), $"{what} never answered");

    protected void SetFault(Fault fault, string path = "") {
        server.Fault = fault;
        server.FaultyPath = path;
    }

    protected List<ServiceRequest> RequestsTo(string pathEnd) => [.. server.Requests.Where(request => request.Path.EndsWith(pathEnd, StringComparison.Ordinal))];

    /// <summary>Every file of a save folder with its content, but for the two clocks that always run.</summary>
    protected string[] SaveFiles(string folder = "data/DC") {
        DataCoder.Flush();
        string[] clocks = [DataCoder.EncodeKey("P_P-T"), DataCoder.EncodeKey("-1WTLW")];
        return [.. Directory.GetFiles(Folder(folder)).Where(file => !clocks.Contains(Path.GetFileName(file))).Order()
            .Select(static file => $"{Path.GetFileName(file)} {Convert.ToHexString(File.ReadAllBytes(file))}")];
    }

    public override void Dispose() {
        server.Dispose();
        base.Dispose();
    }
}
