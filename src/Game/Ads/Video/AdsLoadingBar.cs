namespace Lanternwood.Game;

/// <summary>How long a player waits for a video, in percent: by the clock if the queue has time-outs, else by its sub-queues.</summary>
internal sealed class AdsLoadingBar(AdsPlacementInfo info, Action<float>? onProgress) {
    private const float Full = 100, FastSpeed = 100, SlowSpeed = 5;
    /// <summary>Seconds that a queue without time-outs gets. A network may never answer.</summary>
    private const float LongestWait = 30;

    private readonly AdsQueue queue = info.adsQueue!;
    /// <summary>The bar runs up to the target quickly, and creeps on towards the slow target.</summary>
    private float displayed, target, slowTarget;
    private float elapsed;
    private bool hasStarted;

    public bool IsReady { get; private set; }

    /// <summary>Once a frame. False when an ad is ready or the bar is full.</summary>
    public bool Step() {
        float before = displayed;
        float progress = Full * queue.GetLoadingProgress(out int finished, out int all, out int subQueue);
        IsReady = queue.IsReady(info.IsInvisibleMode ? subQueue : 0);
        if (queue.subQueueLoadTimeout != 0) FollowClock(progress);
        else FollowSubQueues(progress, finished, all);
        if (target >= slowTarget && target > displayed) displayed = MathF.Min(displayed + Time.RealDelta * FastSpeed, target);
        else if (slowTarget > displayed) displayed = MathF.Min(displayed + Time.RealDelta * SlowSpeed, slowTarget);
        if (displayed != before) onProgress?.Invoke(displayed);
        return !IsReady && displayed < Full;
    }

    private void FollowClock(float progress) {
        if (!hasStarted) hasStarted = true;
        else if (progress == Full) target = Full;
        else if (target < Full) {
            elapsed += Time.RealDelta;
            displayed = MathF.Min(elapsed * Full / Duration(), Full);
        }
    }

    private float Duration() {
        if (queue.duration > 0) return queue.duration;
        return queue.subQueueLoadTimeout
            * AdsManager.GetAdsSceneSubQueueCountExcludePureAutoLoadUnitsQueue(info.AdsSceneID, alsoExcludeInvisibleUnit: false) + 1;
    }

    private void FollowSubQueues(float progress, int finished, int all) {
        float afterThisOne = all == 0 ? Full : (finished + queue.subQueueMembersCountInPriority) * Full / all;
        if (afterThisOne >= Full) afterThisOne = Full - 1;
        if (afterThisOne > target && target <= displayed) slowTarget = afterThisOne;
        elapsed += Time.RealDelta;
        target = elapsed < LongestWait ? progress : Full;
    }
}
