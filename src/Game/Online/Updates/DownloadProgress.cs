namespace Lanternwood.Game;

/// <summary>How far a download is.</summary>
/// <param name="progress">0 to 1.</param>
/// <param name="totalBytes">0 while the server has not told.</param>
public readonly record struct DownloadProgress(float progress, ulong downloadedBytes = 0,
    ulong totalBytes = 0, int downloadedFileCount = 0, int totalFileCount = 1) {
    private const float Kilo = 1024;

    public float Percent => progress * 100;
    public float DownloadedBytesInKB => downloadedBytes / Kilo;
    public float TotalBytesInKB => totalBytes / Kilo;
    public float DownloadedBytesInMB => DownloadedBytesInKB / Kilo;
    public float TotalBytesInMB => TotalBytesInKB / Kilo;

    public static DownloadProgress Of(WebRequest request) =>
        new(request.Progress, (ulong)request.DownloadedBytes, GetTotalBytesFromWebRequest(request));

    public static ulong GetTotalBytesFromWebRequest(WebRequest request) =>
        ulong.TryParse(request.ResponseHeader("Content-Length"), out ulong length) ? length : 0;
}
