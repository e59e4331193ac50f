namespace Lanternwood.Game;

/// <summary>
/// The desktop's "video": a poster from the wood and a countdown, after which it ends by itself. Closed before, it gives no reward.
/// </summary>
[Order(FrameOrder)]
public sealed class ChannelAd : ChannelOverlay {
    public const float Seconds = 5;

    private static int shownCount;

    /// <summary>Its children take turns.</summary>
    [Authored] public Node posters = null!;
    [Authored] public Slider countdown = null!;
    [Authored] public Text countdownText = null!;

    private float secondsLeft = Seconds;
    private int shownSeconds;

    protected override void OnCreated() {
        int turn = (EventTracker.TotalActiveDays + shownCount++) % posters.Children.Count;
        for (int i = 0; i < posters.Children.Count; i++) posters.Children[i].Active = i == turn;
        ShowCountdown();
    }

    protected override void OnFrame() {
        base.OnFrame();
        if (secondsLeft <= 0) return;
        secondsLeft -= ExTools.GetUnScaledDeltaTime();
        ShowCountdown();
        if (secondsLeft <= 0) Confirm();
    }

    private void ShowCountdown() {
        countdown.Value = 1 - secondsLeft / Seconds;
        int whole = (int)MathF.Ceiling(secondsLeft);
        if (whole == shownSeconds) return;
        shownSeconds = whole;
        countdownText.Value = string.Format("UI_渠道广告_倒计时".ToText(), whole);
    }
}
