namespace Lanternwood.Game;

// Loading that nobody asked for yet: at the start, and again and again in the background.
partial class AdsManager {
    private const string UnitLoaderName = "AdsAutoLoadUnits", QueueLoaderName = "AdsAutoLoadQueues";
    private const float UnitLoadInterval = 1;

    private static readonly List<AdsQueue> needAutoLoadAdsQueue = [];
    private static List<AdsUnit>? m_autoLoadAdsUnits;
    private static float autoLoadAdsQueueTimer, autoLoadAdsQueueInterval;

    /// <summary>One unit for each network and format that some scene uses.</summary>
    public static List<AdsUnit> GetInitUnits() => [.. QueuesOf(m_adsScene.Values.Select(static scene => scene.queueID))
        .Where(static queue => queue.type != AdsQueueType.Invalid && queue.id != 0)
        .SelectMany(static queue => queue.adsUnitsInfos)
        .DistinctBy(static unit => new AdsPlatformTypeKey(unit.adsPlatform, unit.type))];

    public static void CheckAllAdsQueueLoadOnInit() {
        foreach (var queue in QueuesOf(GetInitUnits().Select(static unit => unit._queueID))) queue.CheckLoadOnInit();
    }

    private static IEnumerable<AdsQueue> QueuesOf(IEnumerable<int> ids) => ids.Distinct().Order().Select(GetQueue).OfType<AdsQueue>();

    /// <summary>Looks after the units that their network loads by itself, once a second.</summary>
    public static void StartAutoLoadUnitsSchedule() {
        m_autoLoadAdsUnits = [.. m_adsPlacementUnits.Values.Select(static copies => copies[0]).Where(static unit => unit.isAutoLoad)];
        if (m_autoLoadAdsUnits.Count == 0) return;
        float timer = 0;
        PerFrameCallbacker.AddPerFrameCallback(UnitLoaderName, () => {
            timer += Time.RealDelta;
            if (timer <= UnitLoadInterval) return;
            timer = 0;
            foreach (var unit in m_autoLoadAdsUnits) unit.Load(trackEvent: false);
        });
    }

    /// <summary>Keeps an ad ready for a scene. All such scenes share one period, the last one given.</summary>
    public static void SmartStartLoadAdsScene(string sceneId, float globalLoadInterval, float globalFirstLoadDelay) {
        if (GetAdsQueue(sceneId) is not { } queue) return;
        autoLoadAdsQueueInterval = globalLoadInterval;
        if (needAutoLoadAdsQueue.Contains(queue)) return;
        needAutoLoadAdsQueue.Add(queue);
        if (needAutoLoadAdsQueue.Count > 1) return;
        autoLoadAdsQueueTimer = globalFirstLoadDelay;
        PerFrameCallbacker.AddPerFrameCallback(QueueLoaderName, ReloadQueuesWhenDue);
    }

    public static void StopSmartLoadAdsScene(string sceneId) {
        if (GetAdsQueue(sceneId) is not { } queue || !needAutoLoadAdsQueue.Remove(queue)) return;
        if (needAutoLoadAdsQueue.Count == 0) PerFrameCallbacker.RemovePerFrameCallback(QueueLoaderName, immediate: true);
    }

    private static void ReloadQueuesWhenDue() {
        autoLoadAdsQueueTimer -= VekUtils.PerFrameDeltaTime;
        if (autoLoadAdsQueueTimer > 0) return;
        autoLoadAdsQueueTimer = autoLoadAdsQueueInterval;
        if (InShowUnit.Exists(static unit => unit.IsFullScreen)) return;
        foreach (var queue in needAutoLoadAdsQueue) queue.Load();
    }
}
