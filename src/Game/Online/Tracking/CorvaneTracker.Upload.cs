namespace Lanternwood.Game;

// Every two minutes a cycle uploads what the outbox's buffer holds, one batch after the other.
partial class CorvaneTracker {
    private const int onceSendCount = 20, BatchAttempts = 2;
    private const int autoSendDuration = 120, OnlineMessageSeconds = 60, TimeoutSeconds = 60;

    /// <summary>Seconds since the start: of the last cycle, and of the last "game_time".</summary>
    private static float lastOnlineTimestamp, lastOnlineTimestampForOnlineMins;
    /// <summary>Messages in the batch on its way; batches left in this cycle.</summary>
    private static int lastSendCount, leftSendCount;
    /// <summary>A cycle is running; a batch is on its way.</summary>
    private static bool isInContinueSend, isInSingleSend;

    private static bool MayUpload => EnableTracker && IsReg && Consent.IsGiven;

    /// <summary>Seconds until the next cycle.</summary>
    public static float GetNextSendDuration() => MathF.Max(autoSendDuration - (VekUtils.ThisGameElapsed - lastOnlineTimestamp), 0);

    private static void Update() {
        postIndex = 0;
        float now = VekUtils.ThisGameElapsed;
        if (now - lastOnlineTimestampForOnlineMins >= OnlineMessageSeconds) {
            lastOnlineTimestampForOnlineMins = now;
            PostOnlineTime();
        }
        if (!IsReg || isInSingleSend) return;
        if (isInContinueSend && leftSendCount > 0) {
            isInContinueSend = false;
            SendSomeSavedData();
        }
        else if (now - lastOnlineTimestamp >= autoSendDuration) StartCycle();
    }

    private static void StartCycle() {
        lastOnlineTimestamp = VekUtils.ThisGameElapsed;
        SendSomeSavedData();
    }

    private static void SendSomeSavedData() {
        if (isInContinueSend || isInSingleSend || !MayUpload) return;
        CorvaneRequestSaver.TryToInjectionFileToBuffer();
        int waiting = CorvaneRequestSaver.BuffListCount;
        if (waiting == 0 || !Device.Online()) {
            leftSendCount = 0;
            return;
        }
        isInContinueSend = isInSingleSend = true;
        if (leftSendCount == 0) leftSendCount = (waiting + onceSendCount - 1) / onceSendCount;
        leftSendCount--;
        lastSendCount = Math.Min(waiting, onceSendCount);
        var form = SignedUserFields();
        form["JsonData"] = $"[{string.Join(',', CorvaneRequestSaver.LastBufferList.Take(lastSendCount))}]";
        SendBatch(form);
    }

    private static void SendBatch(Dictionary<string, string> form) {
        int failures = 0;
        bool isDelivered = false, isInRequest = false;
        PerFrameCallbacker.Instance.Schedule("CT_ContinueSendGroup", _ => {
            if (isDelivered || failures >= BatchAttempts) {
                isInSingleSend = false;
                if (!isDelivered) leftSendCount = 0;
                isInContinueSend = leftSendCount > 0;
                return false;
            }
            if (isInRequest) return true;
            isInRequest = true;
            PostForm("all_interface.json", form, OnReply);
            return true;
        });

        void OnReply(CorvaneHttpResponse reply) {
            isInRequest = false;
            if (reply.IsAnyError) {
                failures++;
                TrackSendError("Interfaces", reply);
                return;
            }
            CorvaneRequestSaver.RemoveFrontRange(lastSendCount);
            isDelivered = true;
        }
    }

    private static void TrackSendError(string function, CorvaneHttpResponse xr) =>
        VekExtend.DelayCall(null, 0, () => EventTracker.TrackEvent("CorvaneTrackError",
            $"{SDKManager.GetCountryShortName()}|功能{function}|库存{CorvaneRequestSaver.BuffListCount}|库存文件{CorvaneRequestSaver.LeftExtraFilesCount()}" +
            $"|代码{xr.resultCode}|信息{xr.errorMessage}"));

    private static void PrintLog(string message) => Log.Message("CorvaneTracker: " + message);
}
