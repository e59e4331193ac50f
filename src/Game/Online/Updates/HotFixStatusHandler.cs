namespace Lanternwood.Game;

/// <summary>Follows a pass of <see cref="HotFix.CheckToStartHotFix"/>.</summary>
public sealed class HotFixStatusHandler {
    /// <summary>At every change of the status or the progress.</summary>
    public event Action<HotFix.HotFixResult>? OnStatusChanged;

    public HotFix.HotFixResult Status { get; private set; } = HotFix.HotFixResult.NotStart;
    /// <summary>Of the package that is being fetched, with its place among all of them.</summary>
    public DownloadProgress Progress { get; private set; }
    public bool IsFinished => Status >= HotFix.HotFixResult.Pass;

    internal void Report(HotFix.HotFixResult status, DownloadProgress? progress = null) {
        if (IsFinished) return;
        Status = status;
        Progress = progress ?? Progress;
        OnStatusChanged?.Invoke(status);
    }
}
