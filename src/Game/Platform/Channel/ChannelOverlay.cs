namespace Lanternwood.Game;

/// <summary>
/// A dialog of the channel's own. It lies over the whole game, outside its panel stack and its scenes, and ends with exactly one
/// yes or no. Its template is named after its class.
/// </summary>
public abstract class ChannelOverlay : Component {
    /// <summary>Before the game's screens, so that the back key is taken from them.</summary>
    internal const int FrameOrder = -1000;
    private const float OpenSeconds = 0.18f, CloseSeconds = 0.08f, FirstScale = 0.85f;
    /// <summary>Seconds after a yes. What it was for covers the screen by then; before, the screen behind would flash up between the two.</summary>
    private const float Stay = 0.1f;

    [Authored] public Node card = null!;

    private Action<bool>? onClosed;
    private Group group = null!;
    private float untilFade;

    public static T? Open<T>(Action<bool> onClosed) where T : ChannelOverlay {
        if (Templates.Load("PanelPrefab/Platform/" + typeof(T).Name)?.Make().Get<T>() is not { } overlay) {
            onClosed(false);
            return null;
        }
        overlay.onClosed = onClosed;
        overlay.group = overlay.Node.Add<Group>(static g => g.Alpha = 0);
        MusicManager.PlaySoundA("Sound/sound_open");
        return overlay;
    }

    [Operation] public void Close() => End(answer: false);
    [Operation] public void Confirm() => End(answer: true);

    // Not a tween: a scene change kills all of those.
    protected override void OnFrame() {
        if (Input.TakePress(Key.Escape)) Close();
        if (onClosed is null) {
            Leave();
            return;
        }
        group.Alpha = MathF.Min(group.Alpha + Time.RealDelta / OpenSeconds, 1);
        card.LocalScale = new Vector3(Space.Lerp(FirstScale, 1, group.Alpha));
    }

    private void End(bool answer) {
        if (onClosed is not { } tell) return;
        onClosed = null;
        ExTools.ButtonSound(answer ? "Sound/sound_btn" : "Sound/sound_btn_return");
        tell(answer);
        untilFade = answer ? Stay : 0;
    }

    /// <summary>Not at once: a click before the answer has arrived would reach a screen that still waits for it.</summary>
    private void Leave() {
        untilFade -= Time.RealDelta;
        if (untilFade < 0) group.Alpha -= Time.RealDelta / CloseSeconds;
        if (group.Alpha <= 0) Node.Destroy();
    }
}
