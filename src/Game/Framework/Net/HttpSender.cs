using System.Collections;

namespace Lanternwood.Game;

/// <summary>
/// The game's one way to ask a server. The answer, good or bad, comes once to the callback on the main thread; without a
/// network it comes before the call returns. Nothing is tried again: that is the caller's choice.
/// </summary>
public sealed class HttpSender(string baseUrl) {
    /// <summary>Seconds without a byte after which a download whose progress is followed has failed.</summary>
    public const int LongestSilence = 20;

    private static readonly Lock instanceLock = new();
    private static HttpSender? defaultInstance;

    /// <summary>For callers who pass whole addresses.</summary>
    public static HttpSender DefaultInstance {
        get {
            if (defaultInstance is null) {
                lock (instanceLock) defaultInstance ??= new("");
            }
            return defaultInstance;
        }
    }

    public string BaseUrl { get; set; } = baseUrl;

    /// <summary>Keys and values go into the address as they are: callers escape, and sign, them themselves.</summary>
    public void HttpGet(Component? holder, string switcher, IEnumerable<KeyValuePair<string, string>>? form, Action<HttpResponse>? onCompleted,
        int timeoutSeconds = -1, HttpGetAssetBundleOption assetBundleOption = HttpGetAssetBundleOption.None,
        Action<WebRequest>? onDownloadProgress = null, int mostBytes = WebRequest.UsualLimit) {
        if (assetBundleOption == HttpGetAssetBundleOption.None) {
            if (IsOnline(holder, onCompleted)) Get(holder, switcher, form, onCompleted, timeoutSeconds, onDownloadProgress, mostBytes);
            return;
        }
        bool keepBundle = assetBundleOption == HttpGetAssetBundleOption.CheckCrcAndLoadAsset;
        HttpGetManifest(holder, switcher, form, timeoutSeconds, (manifest, crc) => {
            if (crc != 0)
                Get(holder, switcher, form, onCompleted, timeoutSeconds, onDownloadProgress,
                    mostBytes, response => CheckCrc(response, manifest, crc, keepBundle));
            else {
                if (keepBundle) manifest.ManualSetAssetBundle(null);
                onCompleted?.Invoke(manifest);
            }
        });
    }

    /// <summary>A file, checked against the CRC in its ".manifest".</summary>
    public void HttpGetAssets(Component? holder, string switcher, Action<HttpResponse>? onCompleted, int timeoutSeconds = -1) =>
        HttpGet(holder, switcher, null, onCompleted, timeoutSeconds, HttpGetAssetBundleOption.CheckCrcAndLoadAsset);

    /// <summary>Sends the pairs as a URL-encoded form.</summary>
    public void HttpPost(Component? holder, string switcher, IEnumerable<KeyValuePair<string, string>> form,
        Action<HttpResponse>? onCompleted, int timeoutSeconds = -1) =>
        Post(holder, switcher, new FormUrlEncodedContent(form), onCompleted, timeoutSeconds);

    /// <summary>Sends a form that makes its own body and headers.</summary>
    public void HttpPost(Component? holder, string switcher, HttpContent form, Action<HttpResponse>? onCompleted, int timeoutSeconds = -1,
        int mostBytes = WebRequest.UsualLimit) =>
        Post(holder, switcher, form, onCompleted, timeoutSeconds, mostBytes: mostBytes);

    /// <summary>The arguments travel in the address, as they are.</summary>
    public void HttpPost(Component? holder, string switcher, string formArgsString, Action<HttpResponse>? onCompleted, int timeoutSeconds = -1) =>
        Post(holder, switcher + "?" + formArgsString, new FormUrlEncodedContent([]), onCompleted, timeoutSeconds);

    public void HttpPost(Component? holder, string switcher, byte[] buffer,
        Action<HttpResponse>? onCompleted, int timeoutSeconds, string contentType) =>
        HttpPostWithHeader(holder, switcher, buffer, onCompleted, timeoutSeconds, [new("Content-Type", contentType)]);

    public void HttpPostWithHeader(Component? holder, string switcher, byte[] buffer, Action<HttpResponse>? onCompleted, int timeoutSeconds = -1,
        IEnumerable<KeyValuePair<string, string>>? headerToBuild = null) =>
        Post(holder, switcher, new ByteArrayContent(buffer), onCompleted, timeoutSeconds, headerToBuild);

    public static string HttpArgsJoin(IEnumerable<KeyValuePair<string, string>>? form) =>
        form is null ? "" : string.Join('&', form.Select(static pair => pair.Key + "=" + pair.Value));

    /// <summary>The number behind "CRC: "; 0 if there is none.</summary>
    public static uint GetCrcFromAssetsBundleManifestString(string str) {
        int label = str.IndexOf("CRC:", StringComparison.Ordinal);
        return label < 0 ? 0 : string.Concat(str.Skip(label + 5).TakeWhile(static c => c != '\n')).TryParseTo<uint>();
    }

    private static bool IsOnline(Component? holder, Action<HttpResponse>? onCompleted) {
        if (Device.Online()) return true;
        onCompleted?.Invoke(new HttpResponse(holder, null));
        return false;
    }

    private void Get(Component? holder, string switcher, IEnumerable<KeyValuePair<string, string>>? form, Action<HttpResponse>? onCompleted,
        int timeoutSeconds, Action<WebRequest>? onDownloadProgress, int mostBytes, Action<HttpResponse>? onFinished = null) {
        string query = HttpArgsJoin(form);
        var request = new WebRequest("GET", BaseUrl + switcher + (query.Length > 0 ? "?" + query : "")) {
            TimeoutSeconds = timeoutSeconds,
            MostBytes = mostBytes,
        };
        if (onDownloadProgress is not null) {
            request.MostSilentSeconds = LongestSilence;
            Owner(holder).Schedule(Guid.NewGuid().ToString(), _ => {
                // Read before the call, so that exactly one call sees the finished request.
                bool done = request.IsDone;
                onDownloadProgress(request);
                return !done;
            });
        }
        Send(holder, request, onCompleted, onFinished);
    }

    /// <summary>Answers with the manifest and the CRC in it, 0 if there is no usable one.</summary>
    private void HttpGetManifest(Component? holder, string switcher,
        IEnumerable<KeyValuePair<string, string>>? form, int timeoutSeconds, Action<HttpResponse, uint> onRead) =>
        HttpGet(holder, switcher + ".manifest", form, manifest => {
            uint crc = 0;
            if (!manifest.IsAnyError) {
                manifest.AssetBundleManifestString = manifest.Text;
                crc = GetCrcFromAssetsBundleManifestString(manifest.Text ?? "");
                manifest.IsCrcError = crc == 0;
            }
            onRead(manifest, crc);
        }, timeoutSeconds);

    private static void CheckCrc(HttpResponse response, HttpResponse manifest, uint crc, bool keepBundle) {
        response.AssetBundleManifestString = manifest.AssetBundleManifestString;
        response.GetOrLoadAssetBundleAsync(null, crc);
        if (response.AssetBundle is null) response.IsCrcError = true;
        else if (!keepBundle) response.ClearAssetBundle(unloadIt: true);
    }

    private void Post(Component? holder, string switcher, HttpContent content, Action<HttpResponse>? onCompleted, int timeoutSeconds,
        IEnumerable<KeyValuePair<string, string>>? headers = null, int mostBytes = WebRequest.UsualLimit) {
        if (!IsOnline(holder, onCompleted)) return;
        var request = new WebRequest("POST", BaseUrl + switcher, content) { TimeoutSeconds = timeoutSeconds, MostBytes = mostBytes };
        foreach (var (name, value) in headers ?? []) request.SetHeader(name, value);
        Send(holder, request, onCompleted, null);
    }

    private static Component Owner(Component? holder) => holder ?? PerFrameCallbacker.Instance;

    private static void Send(Component? holder, WebRequest request, Action<HttpResponse>? onCompleted, Action<HttpResponse>? onFinished) {
        Owner(holder).Run(Steps());

        IEnumerator Steps() {
            request.Send();
            while (!request.IsDone) yield return null;
            var response = new HttpResponse(holder, request);
            onFinished?.Invoke(response);
            // The arguments stay out of the log: there are keys and names among them.
            if (response.IsAnyError) Log.Warning($"HttpSender: {request.Url.Split('?')[0]}: {response.ErrorMessage}");
            VekExtend.DelayCall(null, 0, () => {
                try { onCompleted?.Invoke(response); }
                finally {
                    if (!response.IsRetainRequest) response.DisposeRequest();
                }
            });
        }
    }
}
