namespace Lanternwood.Game;

/// <summary>Unpacks in the background and tells the main thread, once, whether it worked.</summary>
public static class SimpleZipUtility {
    public sealed class SimpleUnzipCallback(Action<bool>? onFinishedCallback) : ZipUtility.UnzipCallback {
        public override void OnFinished(bool result) => onFinishedCallback?.Invoke(result);
    }

    public sealed class SimpleZipCallback(Action<bool>? onFinishedCallback) : ZipUtility.ZipCallback {
        public override void OnFinished(bool result) => onFinishedCallback?.Invoke(result);
    }

    public static void UnzipFileInThread(string filePath, string outputPath, Action<bool>? onFinishedCallback, string? password = null) =>
        RunInThread(callback => ZipUtility.UnzipFile(filePath, outputPath, password, callback), onFinishedCallback);

    public static void UnzipFileInThread(byte[] fileBytes, string outputPath, Action<bool>? onFinishedCallback, string? password = null) =>
        RunInThread(callback => ZipUtility.UnzipFile(fileBytes, outputPath, password, callback), onFinishedCallback);

    private static void RunInThread(Action<SimpleUnzipCallback> unzip, Action<bool>? onFinishedCallback) => Background.Run(() => {
        bool hasFinished = false;
        try { unzip(new(Finish)); }
        catch (Exception error) {
            Log.Exception(error, "SimpleZipUtility");
            if (!hasFinished) Finish(false);
        }
        return Task.CompletedTask;

        void Finish(bool result) {
            hasFinished = true;
            PerFrameCallbacker.RunOnMainThread(() => onFinishedCallback?.Invoke(result));
        }
    });
}
