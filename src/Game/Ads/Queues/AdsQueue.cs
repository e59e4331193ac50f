namespace Lanternwood.Game;

/// <summary>The units that a scene chooses from, in sub-queues that are loaded one after the other until some unit is ready.</summary>
public sealed class AdsQueue {
    public int id;
    public AdsQueueType type;
    /// <summary>Seconds of the loading bar.</summary>
    public int duration;
    public int subQueueMembersCountInPriority = 1;
    /// <summary>Seconds until the next sub-queue is started; 0 waits for the answers.</summary>
    public int subQueueLoadTimeout;
    public bool loadOnInit, loadOnShow, loadOnClose;
    /// <summary>Turn loading: no time-outs, and every unit is invisible until its sub-queue is reached.</summary>
    public bool loadMethod;
    public readonly List<int> adsUnitsIDs = [];
    public readonly List<AdsUnit> adsUnitsInfos = [];
    /// <summary>Shows so far, over all runs of the game; the rotating policies turn by it.</summary>
    public int showCount;

    internal string _lastAdsScene = "", _lastExtraMessage = "";

    private AdsQueueLoading? _isLoading;
    private string _saveName = "";
    private bool _isShown;
    private Action<AdsUnit?, bool>? _lastOnClosedCallback;

    /// <summary>A player without ads sees no pages and banners, but may still choose videos.</summary>
    internal bool IsRemoved => AdsManager.IsNoAds() && GetFirstUnitType(out var format) && format is AdsType.Page or AdsType.Banner;

    internal static AdsQueue Read(ToleranceJsonData row) {
        var queue = new AdsQueue {
            type = (AdsQueueType)row["type"].AsInt,
            duration = row["duration"].AsInt,
            subQueueMembersCountInPriority = Math.Max(row["subQueue"].AsInt, 1),
            subQueueLoadTimeout = row["subTimeout"].AsInt,
            loadOnInit = row["initLoad"].AsBool,
            loadOnShow = row["showLoad"].AsBool,
            loadOnClose = row["closeLoad"].AsBool,
            loadMethod = row["loadMethod"].AsBool,
        };
        queue.InitWithID(row["id"].AsInt);
        string order = row["order"].AsString;
        foreach (string entry in order.StartsWith('-') ? [] : order.Split('|')) {
            if (int.TryParse(entry, out int unitId)) queue.adsUnitsIDs.Add(unitId);
        }
        return queue;
    }

    public void InitWithID(int id) {
        this.id = id;
        _saveName = "AQ" + id;
        showCount = Math.Max(DataCoder.LoadValue<int>(_saveName), 0);
    }

    public int GetUnitsCount() => adsUnitsInfos.Count;
    public int GetSubQueueCount() => SubQueuesFor(GetUnitsCount());
    private int SubQueuesFor(int units) => (units + subQueueMembersCountInPriority - 1) / subQueueMembersCountInPriority;

    public bool GetFirstUnitType(out AdsType adsType) {
        adsType = adsUnitsInfos is [var first, ..] ? first.type : AdsType.Video;
        return adsUnitsInfos.Count > 0;
    }

    public bool IsReady(int subQueueIndexForInvisibleMode = 0, bool changeAllUnitsToInvisible = false) =>
        GetReadyUnit(subQueueIndexForInvisibleMode, changeAllUnitsToInvisible) is not null;

    /// <summary>The first ready unit in the policy's order. With an index above 0, invisible units count only within so many sub-queues.</summary>
    public AdsUnit? GetReadyUnit(int subQueueIndexForInvisibleMode = 0, bool changeAllUnitsToInvisible = false) {
        if (type == AdsQueueType.Invalid) return null;
        long reached = (long)subQueueIndexForInvisibleMode * subQueueMembersCountInPriority;
        for (int place = 0; place < adsUnitsInfos.Count; place++) {
            var unit = UnitTriedAt(place);
            bool isHidden = reached > 0 && (unit.invisibleMode || changeAllUnitsToInvisible) && adsUnitsInfos.IndexOf(unit) >= reached;
            if (!isHidden && unit.IsReady()) return unit;
        }
        return null;
    }

    /// <summary>The unit that the policy puts at a place in the order of trying.</summary>
    internal AdsUnit UnitTriedAt(int place) {
        int start = place - place % subQueueMembersCountInPriority;
        int size = Math.Min(subQueueMembersCountInPriority, GetUnitsCount() - start);
        long position = type switch {
            AdsQueueType.Turns => (place + (long)subQueueMembersCountInPriority * showCount) % GetUnitsCount(),
            AdsQueueType.TurnsPriority => start + (place - start + (long)showCount) % size,
            _ => place,
        };
        return adsUnitsInfos[(int)position];
    }

    /// <summary>Counts one more sub-queue; false if none is left.</summary>
    public bool GainLoadingCount(ref int loadingCount) {
        if (loadingCount >= GetUnitsCount()) return false;
        loadingCount = Math.Min(loadingCount + subQueueMembersCountInPriority, GetUnitsCount());
        return true;
    }

    internal bool RefreshUnits(bool includeAutoLoadUnit) {
        bool isAnyReady = false;
        foreach (var unit in adsUnitsInfos) isAnyReady |= unit.RefreshReadyState(includeAutoLoadUnit);
        return isAnyReady;
    }

    public void CheckLoadOnInit() {
        if (loadOnInit) Load();
    }

    public void Load(bool forcedTimeoutLoad = false, bool forcedCancelLastLoad = false) {
        if (type == AdsQueueType.Invalid || AdsManager.IsNoVideoAds || IsRemoved) return;
        RefreshUnits(includeAutoLoadUnit: false);
        bool byTurns = loadMethod && !forcedTimeoutLoad;
        if (IsReady(1, byTurns)) return;
        if (forcedTimeoutLoad || forcedCancelLastLoad) CancelLoading();
        if (_isLoading is not null) return;
        _isLoading = new(this, byTurns);
        if (StepLoading()) PerFrameCallbacker.Instance.Schedule("LoadingThread" + id, _ => StepLoading());
    }

    private bool StepLoading() {
        if (_isLoading is null) return false;
        if (_isLoading.Step()) return true;
        _isLoading = null;
        Log.Message("AdsQueue: Loading End");
        return false;
    }

    public void CancelLoading() {
        if (_isLoading is null) return;
        _isLoading = null;
        Log.Message("AdsQueue: Manaual Loading Cancelled");
    }

    /// <summary>From 0 to 1; 1 while nothing loads.</summary>
    public float GetLoadingProgress(out int notLoadingFinishedCount, out int allLoadingCount, out int loadingSubQueueIndex) {
        int started = _isLoading?._inLoadingCount ?? 0;
        notLoadingFinishedCount = Math.Max(started - subQueueMembersCountInPriority, 0);
        allLoadingCount = GetUnitsCount();
        loadingSubQueueIndex = SubQueuesFor(started);
        return _isLoading is null || allLoadingCount == 0 ? 1 : (float)notLoadingFinishedCount / allLoadingCount;
    }

    /// <summary>The unit that is shown. The callback runs exactly once, at once if there is none.</summary>
    public AdsUnit? Show(Action<AdsUnit?, bool>? onClosedCallback = null) {
        var unit = _isShown ? null : GetReadyUnit();
        if (unit is null) onClosedCallback?.Invoke(null, false);
        else {
            _lastOnClosedCallback = onClosedCallback;
            AdsManager.DelegateAdsStarted(unit);
            if (!unit.Show()) return null;
            _isShown = true;
            showCount++;
            DataCoder.SaveValue(_saveName, showCount);
        }
        if (loadOnShow) Load();
        return unit;
    }

    internal void OnClosed(AdsUnit unit, bool showSucceed) {
        _isShown = false;
        var callback = _lastOnClosedCallback;
        _lastOnClosedCallback = null;
        callback?.Invoke(unit, showSucceed);
        if (loadOnClose) Load(forcedCancelLastLoad: true);
    }
}
