namespace Lanternwood.Game;

// What units and networks report. All copies of a placement change together.
partial class AdsManager {
    /// <summary>Units whose show has started and not closed.</summary>
    public static readonly List<AdsUnit> InShowUnit = [];

    public static event Action<AdsUnit>? OnAdsStartedEvent;
    /// <summary>With whether it was watched to the end.</summary>
    public static event Action<AdsUnit, bool>? OnAdsClosedEvent;
    /// <summary>Hears whether a page ad is ready when the player returns to the game, and may forbid it.</summary>
    public static event Predicate<bool>? OnBackgroundAdsWillShowEvent;

    public static int GetNowTimeInSecond() => (int)Device.Clock().ToUnixTimeSeconds();
    public static int GetNowTimeInMinute() => GetNowTimeInSecond() / 60;

    private static List<AdsUnit> CopiesOf(AdsUnit unit) => GetPlacementUnits(unit.placementID) ?? [];

    private static List<AdsUnit> CopiesOf(string placementId, bool includeAutoLoadUnit) =>
        [.. (GetPlacementUnits(placementId) ?? []).TakeWhile(copy => includeAutoLoadUnit || !copy.isAutoLoad)];

    public static void OnUnitShow(AdsUnit unit) {
        foreach (var copy in CopiesOf(unit)) copy.SetLoaded(isReady: false);
    }

    public static void OnPlacementReady(string placementId, bool includeAutoLoadUnit) {
        var copies = CopiesOf(placementId, includeAutoLoadUnit);
        foreach (var copy in copies) copy.SetLoaded(isReady: true);
        if (copies is not [var first, ..]) return;
        Log.Message($"AdsManager: {first.name} -> Ready");
        first.TrackFill("Fill");
    }

    public static void OnPlacementLoadError(string placementId, bool isNoFill, bool includeAutoLoadUnit) {
        var copies = CopiesOf(placementId, includeAutoLoadUnit);
        foreach (var copy in copies) {
            if (isNoFill && copy.noFillWait > 0) (copy._isInNoFill, copy._noFillStartTime) = (true, GetNowTimeInSecond());
            copy.SetLoaded(isReady: false);
        }
        if (copies is [var first, ..])
            Log.Message($"AdsGroupController: {first.name} -> {(first._isInNoFill ? "Load Fail by No Fill" : "Load Fail")}");
    }

    public static void OnUnitChangeLoading(AdsUnit unit, bool value) {
        foreach (var copy in CopiesOf(unit)) {
            copy._isLoading = value;
            if (value) copy._isReady = false;
        }
    }

    public static void OnUnitChangeDestroy(AdsUnit unit, bool value) {
        foreach (var copy in CopiesOf(unit)) {
            copy._isDestroy = value;
            if (value) copy._isReady = false;
        }
    }

    public static void OnUnitClearNoFillState(AdsUnit unit) {
        foreach (var copy in CopiesOf(unit)) (copy._isInNoFill, copy._noFillStartTime) = (false, 0);
    }

    public static void OnUnitClosed(AdsUnit unit, bool showSucceed) {
        Log.Message($"AdsGroupController: {unit.name} -> Close");
        GetQueue(unit._queueID)?.OnClosed(unit, showSucceed);
        CountAdsShow(unit, showSucceed);
        DelegateAdsClosed(unit, showSucceed);
    }

    public static void OnUnitClicked(AdsUnit unit) {
        Log.Message($"AdsGroupController: {unit.name} -> Click");
        EventTracker.TrackAdsClick(unit.type);
        unit.TrackFill("Click");
        if (GetQueue(unit._queueID) is { } queue) CorvaneTracker.PostClickAds(unit, queue._lastAdsScene);
    }

    public static void CountAdsShow(AdsUnit unit, bool showSuccess) {
        if (GetQueue(unit._queueID) is not { } queue) return;
        if (!showSuccess) {
            CorvaneTracker.PostCloseAds(unit, queue._lastAdsScene);
            return;
        }
        unit.TrackFill("ShowSuccess");
        CorvaneTracker.PostShowAds(unit, queue._lastAdsScene);
        EventTracker.TrackAdsShow(unit.type, WithReason($"{unit.name} at {queue._lastAdsScene}", queue._lastExtraMessage));
    }

    public static void DelegateAdsStarted(AdsUnit unit) {
        InShowUnit.Add(unit);
        OnAdsStartedEvent?.Invoke(unit);
    }

    public static void DelegateAdsClosed(AdsUnit unit, bool success) {
        InShowUnit.RemoveAll(shown => shown == unit);
        OnAdsClosedEvent?.Invoke(unit, success);
    }

    public static bool DelegateBackgroundAdsWillShow(bool canShow) => OnBackgroundAdsWillShowEvent?.Invoke(canShow) ?? true;
}
