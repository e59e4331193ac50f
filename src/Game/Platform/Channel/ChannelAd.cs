namespace Lanternwood.Game;

/// <summary>The desktop's "video": a poster from the wood and a countdown. Closed before the end, it gives no reward.</summary>
[Order(FrameOrder)]
public sealed class ChannelAd : ChannelOverlay {
    public const float Seconds = 5;

    private static int shownCount;

    /// <summary>Its children take turns.</summary>
    [Authored] public Node posters = null!;
    [Authored] public Slider countdown = null!;
    [Authored] public Text countdownText = null!;
    [Authored] public Node claim = null!;

    private float secondsLeft = Seconds;
    private int shownSeconds;

    protected override bool CloseAnswer => secondsLeft <= 0;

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
        if (secondsLeft > 0) return;
        countdown.Node.Active = false;
        claim.Active = true;
        ExTools.ButtonAnimation(claim);
    }

    private void ShowCountdown() {
        countdown.Value = 1 - secondsLeft / Seconds;
        int whole = (int)MathF.Ceiling(secondsLeft);
        if (whole == shownSeconds) return;
        shownSeconds = whole;
        countdownText.Value = string.Format("UI_渠道广告_倒计时".ToText(), whole);
    }
}
