namespace Lanternwood.Game;

// The log is limited to errors some time after the start. Three presses of the back key in the right rhythm turn it on again:
// one to two seconds, then less than 0.7.
public static partial class VekUtils {
    private static bool autoManageDisableLog;
    private static int clickIndex;
    private static long clickTime;

    private static bool isNowLogAutoEnabled {
        get => !Log.ErrorsOnly;
        set {
            // The switch swallows neither line.
            if (!value) Log.Message("Auto Disable Log");
            Log.ErrorsOnly = !value;
            if (value) Log.Message("Auto Enable Log");
        }
    }

    private static void EnableAutoManageDisableLog(float delay) {
        if (autoManageDisableLog) return;
        autoManageDisableLog = true;
        // The start-up's own frames are long and must not count.
        VekExtend.DelayCall(null, 0, () => VekExtend.DelayCall(null, delay, () => {
            isNowLogAutoEnabled = false;
            clickIndex = 0;
            clickTime = 0;
            PerFrameCallbacker.PerFrameEvent += CheckGesture;
        }));
    }

    private static void CheckGesture() {
        if (!Input.WentDown(Key.Escape)) return;
        long now = WebTime.NowUnixMilliseconds;
        long pause = now - clickTime;
        if (clickIndex == 2 && pause < 700) {
            isNowLogAutoEnabled = !isNowLogAutoEnabled;
            SDKManager.ShakeDevice(ShakeDeviceMode.VeryShort);
            clickIndex = 0;
            clickTime = 0;
            return;
        }
        clickIndex = clickIndex == 1 && pause is > 1000 and < 2000 ? 2 : 1;
        clickTime = now;
    }
}
