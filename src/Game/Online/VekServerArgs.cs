namespace Lanternwood.Game;

/// <summary>
/// Keys and values from the configuration server, and the switches that hang on them. Values last for the run; those that the server
/// marks "[Save]" also hold after a restart without a network.
/// </summary>
public static class VekServerArgs {
    private const int SuccessCode = 1, DefaultTimeoutSeconds = 10;
    private const double DebugModeInterval = 10, DebugModeLead = 0.1;

    private static readonly AutoSaveDict<string, string> lastSaveKeyValues = new("VSA1-LSKV", []);
    /// <summary>By "list||value": 1 contained, 0 not.</summary>
    private static readonly AutoSaveDict<string, int> lastSaveContain = new("VSA1-LSC", []);
    private static HttpSender? httpSender;
    private static bool isFirstDownloadKeyValuesForFailed = true;
    private static double debugModeTimer;
    private static bool lastDebugModeValue;

    public static event Action? OnFirstDownloadKeyValuesSuccessEvent;
    /// <summary>Only while no download of the whole set has succeeded.</summary>
    public static event Action? OnFirstDownloadKeyValuesFailedEvent;

    /// <summary>A download of the whole set is running.</summary>
    public static bool IsInDownloadKeyValues { get; private set; }
    public static bool IsEverDownloadKeyValueSuccess { get; private set; }
    public static Dictionary<string, string> LastRuntimeKeyValues { get; } = [];
    public static Dictionary<string, string> LastSaveKeyValues => lastSaveKeyValues.Value;

    private static int AppVersion => VekUtils.ThisVersionNameIntValue;

    public static void Init() => httpSender ??= new HttpSender(SDKManager.SDKSettings.ArgsServer);

    public static void ReloadNeededSave() {
        lastSaveKeyValues.Save();
        lastSaveContain.Save();
    }

    /// <summary>One key, or all for an empty one. Answers with the pairs that came; with none on a failure.</summary>
    public static void DownloadKeyValueData(string? queryKey,
        Action<Dictionary<string, string>?>? keyValueResponse, int timeoutSeconds = DefaultTimeoutSeconds) {
        bool isWholeSet = string.IsNullOrEmpty(queryKey);
        if (isWholeSet && IsInDownloadKeyValues) {
            keyValueResponse?.Invoke(null);
            return;
        }
        if (isWholeSet) IsInDownloadKeyValues = true;
        DownloadBaseData("getGameChannelKeyData.json", Query(queryKey ?? ""), response => {
            if (isWholeSet) IsInDownloadKeyValues = false;
            var pairs = !response.IsAnyError && response.data["data"].IsArray ? StorePairs(response.data["data"]) : null;
            keyValueResponse?.Invoke(pairs);
            if (isWholeSet) RaiseFirstEvent(succeeded: !response.IsAnyError);
        }, timeoutSeconds);
    }

    /// <summary>Posts a form to the configuration server.</summary>
    public static void DownloadBaseData(string switcher, Dictionary<string, string> args,
        Action<CorvaneHttpResponse> responseCallback, int timeoutSeconds) {
        Init();
        httpSender!.HttpPost(null, switcher, args,
            response => responseCallback(CorvaneTracker.ConvertToCorvaneHttpResponse(response, SuccessCode)), timeoutSeconds);
    }

    /// <summary>Calls back once no download of the whole set is running, whatever came of it. A second wait takes the place of the first.</summary>
    public static void WaitKeyValuesDownloadFinished(Action onFinishedCall, bool redownloadWhenNeeded) {
        if (!IsInDownloadKeyValues && (IsEverDownloadKeyValueSuccess || !redownloadWhenNeeded)) {
            onFinishedCall();
            return;
        }
        if (!IsInDownloadKeyValues) DownloadKeyValueData("", null);
        PerFrameCallbacker.Instance.Schedule("CheckKeyValuesDownloadFinished", _ => {
            if (IsInDownloadKeyValues) return true;
            onFinishedCall();
            return false;
        });
    }

    /// <summary>The type's default for a key that is absent or does not convert.</summary>
    public static T? QueryLastRuntimeKeyValue<T>(string queryKey) => Read<T>(LastRuntimeKeyValues, queryKey);
    public static T? QueryLastSaveKeyValue<T>(string queryKey) => Read<T>(LastSaveKeyValues, queryKey);

    /// <summary>Asks whether a value is in one of the server's lists, and saves the answer; none on a failure.</summary>
    public static void QueryServerKeyListContain(string queryKey, string queryData,
        Action<bool?>? keyContainResponse, int timeoutSeconds = DefaultTimeoutSeconds) {
        var args = Query(queryKey);
        args["gameData"] = queryData;
        DownloadBaseData("getGameChannelTypeData.json", args, response => {
            if (response.IsAnyError) {
                keyContainResponse?.Invoke(null);
                return;
            }
            bool isContained = response.data["data"].jsonData is System.Text.Json.Nodes.JsonArray { Count: > 0 };
            if (lastSaveContain.Value.TryAddOrReplaceValue(ContainKey(queryKey, queryData), isContained ? 1 : 0)) lastSaveContain.Save();
            keyContainResponse?.Invoke(isContained);
        }, timeoutSeconds);
    }

    public static bool QueryLastSaveKeyListContain(string queryKey, string queryData) =>
        QueryLastSaveKeyListContainAdvance(queryKey, queryData) == true;

    /// <summary>None when the server has never answered this.</summary>
    public static bool? QueryLastSaveKeyListContainAdvance(string queryKey, string queryData) =>
        lastSaveContain.Value.TryGetValue(ContainKey(queryKey, queryData), out int answer) ? answer == 1 : null;

    /// <summary>This version is in a store's review.</summary>
    public static bool Preset_IsIOSAudit() => QueryLastRuntimeKeyValue<int>("iOS Audit") is not 0 and var version && version == AppVersion;
    public static bool Preset_IsManagerMode() => QueryLastRuntimeKeyValue<int>("Manager Mode Above") is not 0 and var lowest && AppVersion >= lowest;
    public static bool Preset_IsGiftCodeEnabled() => QueryLastSaveKeyValue<int>("Gift Code Below") is not 0 and var highest && AppVersion <= highest;
    public static string? Preset_GetSettingsNotice() => QueryLastSaveKeyValue<string>("Settings Notice");

    public static bool Preset_CheckForcedCheckAdsPermissionsWhenFirstPlayAdsCountry() =>
        QueryLastRuntimeKeyValue<string>("Allow Require Ads Permissions Countries")?.Split('|').Contains(SDKManager.GetCountryShortName()) == true;

    /// <summary>The server's condition for it, evaluated at most once in 10 s of play.</summary>
    public static bool Preset_IsDebugMode() {
        if (debugModeTimer != 0 && VekUtils.TotalPlayedTime - debugModeTimer <= DebugModeInterval) return lastDebugModeValue;
        debugModeTimer = VekUtils.TotalPlayedTime + DebugModeLead;
        string? expression = QueryLastSaveKeyValue<string>("Debug Mode Expression");
        lastDebugModeValue = expression is not (null or "" or "0") && VekCondition.Evaluate(expression) == true;
        return lastDebugModeValue;
    }

    private static Dictionary<string, string> Query(string key) =>
        new() { ["gameid"] = SDKManager.SDKSettings.AppIDWithPlatform, ["channel"] = SDKManager.GetPlatformChannel(), ["key"] = key };

    private static string ContainKey(string list, string value) => list + "||" + value;

    private static T? Read<T>(Dictionary<string, string> values, string key) => values.GetValueOrDefault(key) switch {
        T text => text,
        var text => text.TryParseTo<T>(),
    };

    private static Dictionary<string, string> StorePairs(ToleranceJsonData rows) {
        var pairs = new Dictionary<string, string>();
        bool mustSave = false;
        rows.ForEachInArray((_, row) => {
            string key = row["key"].AsString;
            string value = row["value"].AsString;
            if (key.Length == 0) return true;
            if (row["remarks"].AsString.Contains("[Save]") && LastSaveKeyValues.GetValueOrDefault(key) != value) {
                LastSaveKeyValues[key] = value;
                mustSave = true;
            }
            LastRuntimeKeyValues[key] = value;
            pairs[key] = value;
            return true;
        });
        if (mustSave) lastSaveKeyValues.Save();
        return pairs;
    }

    private static void RaiseFirstEvent(bool succeeded) {
        if (IsEverDownloadKeyValueSuccess) return;
        if (succeeded) {
            IsEverDownloadKeyValueSuccess = true;
            OnFirstDownloadKeyValuesSuccessEvent?.Invoke();
        }
        else if (isFirstDownloadKeyValuesForFailed) {
            isFirstDownloadKeyValuesForFailed = false;
            OnFirstDownloadKeyValuesFailedEvent?.Invoke();
        }
    }
}
