namespace Lanternwood.Game;

/// <summary>One placement of one ad network, as one queue sees it. The unit with id 0 is an empty slot in a queue.</summary>
public class AdsUnit {
    public int id;
    public string name = "", appID = "", placementID = "";
    /// <summary>A loaded ad expires after this; 0 for never.</summary>
    public int limitMinutes;
    public AdsType type = AdsType.Video;
    public AdsPlatform adsPlatform = AdsPlatform.Admob;
    /// <summary>The network loads it by itself.</summary>
    public bool isAutoLoad;
    /// <summary>Seconds without a load after the network had nothing to show.</summary>
    public int noFillWait;
    /// <summary>It counts as ready only once the loading has reached its sub-queue.</summary>
    public bool invisibleMode;

    internal bool _isDestroy, _isReady, _isLoading, _isInNoFill;
    internal int _queueID;
    /// <summary>Unix time in minutes.</summary>
    internal int _readyTime;
    /// <summary>Unix time in seconds.</summary>
    internal int _noFillStartTime;

    public bool IsPlaceholder => id == 0;
    public bool IsFullScreen => type is AdsType.Video or AdsType.Page;
    private bool IsUsable => !_isDestroy && !IsPlaceholder;

    internal static AdsUnit Read(ToleranceJsonData row) {
        var platform = (AdsPlatform)row["platform"].AsInt;
        return new() {
            id = row["id"].AsInt,
            name = row["name"].AsString,
            appID = TextOrEmpty("appID"),
            placementID = TextOrEmpty("placementID"),
            limitMinutes = row["limitMinutes"].AsInt,
            type = (AdsType)row["type"].AsInt,
            adsPlatform = platform,
            isAutoLoad = platform == AdsPlatform.VekChannel ? VekChannelManager.IsAdsAutoLoad() : row["isAutoLoad"].AsBool,
            noFillWait = row["noFillWait"].AsInt,
            invisibleMode = row["invisibleMode"].AsBool,
        };

        string TextOrEmpty(string column) => row[column].AsString == "-" ? "" : row[column].AsString;
    }

    public virtual AdsUnit Clone() => (AdsUnit)MemberwiseClone();
    public override int GetHashCode() => placementID.GetHashCode();

    public bool IsReady() => IsUsable && _isReady && !IsTimeout();
    public bool IsTimeout() => IsUsable && _isReady && limitMinutes != 0 && AdsManager.GetNowTimeInMinute() - _readyTime >= limitMinutes;

    public bool IsInNoFillWithRefreshNoFillState() {
        if (!_isInNoFill || IsPlaceholder) return false;
        if (AdsManager.GetNowTimeInSecond() - _noFillStartTime < noFillWait) {
            Log.Message($"AdsManager: {name} load fail by In No Fill Status!");
            return true;
        }
        AdsManager.OnUnitClearNoFillState(this);
        return false;
    }

    /// <summary>True if the network was asked.</summary>
    public bool Load(bool trackEvent) {
        if (!IsUsable || IsInNoFillWithRefreshNoFillState()) return false;
        if (isAutoLoad) RefreshReadyState(includeAutoLoadUnit: true);
        if (_isLoading || IsReady()) return false;
        if (!isAutoLoad) AdsManager.OnUnitChangeLoading(this, value: true);
        if (trackEvent) {
            Log.Message($"AdsManager: {name} -> Load");
            TrackFill("Require");
        }
        AdsPlatformTool.LoadAds(this);
        return true;
    }

    /// <summary>Takes over what the network says. An expired ad comes back only by a new load.</summary>
    public bool RefreshReadyState(bool includeAutoLoadUnit) {
        if (!IsUsable) return false;
        bool isInNetwork = (isAutoLoad && VekServerArgs.Preset_IsDebugMode()) || AdsPlatformTool.IsAdsReady(this);
        if (IsTimeout() || isInNetwork == IsReady() || (isAutoLoad && !includeAutoLoadUnit)) return IsReady();
        if (isInNetwork) {
            Log.Message($"AdsManager: On Ads Ready(refresh): {name}");
            AdsManager.OnPlacementReady(placementID, includeAutoLoadUnit);
        }
        else AdsManager.OnPlacementLoadError(placementID, isNoFill: false, includeAutoLoadUnit);
        return IsReady();
    }

    public bool Show() {
        if (!IsUsable) return false;
        if (!IsReady() || !AdsPlatformTool.IsAdsReady(this)) {
            // Forgotten first: a unit that still counts as ready would refuse the new load.
            SetLoaded(isReady: false);
            AdsManager.OnUnitClosed(this, showSucceed: false);
            Load(trackEvent: true);
            return false;
        }
        Log.Message($"AdsManager: {name} -> Show");
        AdsManager.OnUnitShow(this);
        AdsPlatformTool.ShowAds(this);
        TrackFill("Show");
        return true;
    }

    internal void SetLoaded(bool isReady) {
        _isLoading = false;
        _isReady = isReady;
        _readyTime = isReady ? AdsManager.GetNowTimeInMinute() : 0;
    }

    internal void TrackFill(string step) => EventTracker.TrackEvent("AdsFill", $"{step}|{name}|{placementID}");
}
