namespace Lanternwood.Game;

/// <summary>
/// Limits the log to errors some time after the start. Three presses of the back key in the right rhythm turn it on again:
/// one to two seconds, then less than 0.7.
/// </summary>
internal static class LogSwitch {
    private static bool isArmed;
    private static int clicks;
    private static long lastClick;

    public static void Reset() => isArmed = false;

    public static void Arm(float delay) {
        if (isArmed) return;
        isArmed = true;
        Log.ErrorsOnly = false;
        // The start-up's own frames are long and must not count.
        VekExtend.DelayCall(null, 0, () => VekExtend.DelayCall(null, delay, () => {
            Toggle();
            clicks = 0;
            lastClick = 0;
            PerFrameCallbacker.PerFrameEvent += CheckGesture;
        }));
    }

    private static void Toggle() {
        // Both lines are always written.
        if (!Log.ErrorsOnly) Log.Message("Auto Disable Log");
        Log.ErrorsOnly = !Log.ErrorsOnly;
        if (!Log.ErrorsOnly) Log.Message("Auto Enable Log");
    }

    private static void CheckGesture() {
        if (!Input.WentDown(Key.Escape)) return;
        long now = WebTime.NowUnixMilliseconds, pause = now - lastClick;
        if (clicks == 2 && pause < 700) {
            Toggle();
            SDKManager.ShakeDevice(ShakeDeviceMode.VeryShort);
            clicks = 0;
            lastClick = 0;
            return;
        }
        clicks = clicks == 1 && pause is > 1000 and < 2000 ? 2 : 1;
        lastClick = now;
    }
}
