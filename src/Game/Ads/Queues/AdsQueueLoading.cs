namespace Lanternwood.Game;

/// <summary>One loading of a queue: starts its sub-queues in turn, when the started units have all answered or their time is up.</summary>
internal sealed class AdsQueueLoading(AdsQueue queue, bool byTurns) {
    private const float CheckInterval = 0.25f, LastMoment = 0.15f;

    /// <summary>Places in the queue that were started.</summary>
    public int _inLoadingCount;

    private readonly bool _isInTurnLoading = byTurns || queue.subQueueLoadTimeout == 0;
    private readonly List<AdsUnit> started = [];
    /// <summary>Seconds left for the latest sub-queue, and until the next check.</summary>
    private float _timer, wait;
    private int subQueuesReached = 1;
    private bool hasOnlyPlaceholders;

    /// <summary>Once a frame. False when a unit is ready or none is left to try.</summary>
    public bool Step() {
        wait -= Time.RealDelta;
        while (wait <= 0) {
            if (queue.IsReady(subQueuesReached, byTurns)) return false;
            bool haveAllAnswered = !started.Exists(static unit => unit._isLoading);
            if ((haveAllAnswered || CountDown()) && !Advance()) return false;
            if (hasOnlyPlaceholders && (haveAllAnswered || _isInTurnLoading)) {
                // Empty slots only make later units wait for earlier ones that may still answer.
                hasOnlyPlaceholders = false;
                _timer = 0;
            }
            else wait = CheckInterval;
        }
        return true;
    }

    /// <summary>True when the sub-queue's time is up.</summary>
    private bool CountDown() {
        if (_isInTurnLoading) return false;
        if (_timer <= LastMoment) return true;
        _timer -= CheckInterval;
        return _timer <= 0;
    }

    /// <summary>Starts the next sub-queue. False if there is none, or if reaching it uncovers a ready unit.</summary>
    private bool Advance() {
        if (started.Count > 0) subQueuesReached++;
        int start = _inLoadingCount;
        if (queue.IsReady(subQueuesReached, byTurns) || !queue.GainLoadingCount(ref _inLoadingCount)) return false;
        _timer = queue.subQueueLoadTimeout;
        hasOnlyPlaceholders = true;
        for (int place = start; place < _inLoadingCount; place++) {
            var unit = queue.UnitTriedAt(place);
            started.Add(unit);
            if (unit.IsPlaceholder) continue;
            hasOnlyPlaceholders = false;
            Load(unit);
        }
        return true;
    }

    private static void Load(AdsUnit unit) {
        try { unit.Load(trackEvent: true); }
        catch (Exception error) {
            Log.Exception(error, $"loading the ad {unit.name}");
            AdsManager.OnPlacementLoadError(unit.placementID, isNoFill: false, includeAutoLoadUnit: false);
        }
    }
}
