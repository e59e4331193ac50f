namespace Lanternwood.Game;

/// <summary>
/// What became of a request. The body is there while the completion callback runs; who needs it longer sets
/// <see cref="IsRetainRequest"/> and calls <see cref="DisposeRequest"/> later.
/// </summary>
public sealed class HttpResponse(Component? holder, WebRequest? request) {
    private bool _hasTryToGetAssetBundle, _hasDisposed;

    public bool IsRetainRequest { get; set; }
    public AssetBundle? AssetBundle { get; private set; }
    public string? AssetBundleManifestString { get; internal set; }
    /// <summary>The check of the bundle has ended, with or without one.</summary>
    public bool IsAssetBundleLoaded { get; private set; }
    public bool IsCrcError { get; internal set; }
    public Component? Holder { get; } = holder;
    /// <summary>None when there was no network to ask.</summary>
    public WebRequest? Request { get; } = request;

    public bool IsAnyError => IsHttpError || IsNetworkError || IsCrcError;
    public bool IsHttpError => Request is { IsHttpError: true };
    public bool IsNetworkError => Request is null or { IsNetworkError: true };
    public long ResponseCode => Request?.ResponseCode ?? -1;
    public string? Text => IsAnyError ? null : Request!.Text;
    public byte[]? Data => IsAnyError ? null : Request!.Data;

    public string ErrorMessage =>
        Request is null ? "Network Error: -1, Message: No Network" :
        IsHttpError ? $"Http Error: {ResponseCode}, Message: {Request.Error}" :
        IsNetworkError ? $"Network Error: {ResponseCode}, Message: {Request.Error}" :
        IsCrcError ? $"Network Error: {ResponseCode}, Message: File crc check failed" : "";

    /// <summary>Checks the body against the CRC, the first time; from then on it answers with what came of that.</summary>
    public void GetOrLoadAssetBundleAsync(Action<AssetBundle?>? onGetFinished, uint crc) {
        if (!_hasTryToGetAssetBundle) {
            _hasTryToGetAssetBundle = true;
            if (Data is { } data) {
                AssetBundle = AssetBundle.Load(data, crc);
                IsAssetBundleLoaded = true;
            }
        }
        onGetFinished?.Invoke(AssetBundle);
    }

    public void ManualSetAssetBundle(AssetBundle? manualAssetBundle) {
        AssetBundle = manualAssetBundle;
        IsAssetBundleLoaded = true;
        _hasTryToGetAssetBundle = true;
    }

    public void ClearAssetBundle(bool unloadIt) {
        if (unloadIt) AssetBundle?.Unload();
        AssetBundle = null;
        IsAssetBundleLoaded = false;
        _hasTryToGetAssetBundle = false;
    }

    public void DisposeRequest() {
        if (_hasDisposed) return;
        _hasDisposed = true;
        Request?.Dispose();
    }
}
