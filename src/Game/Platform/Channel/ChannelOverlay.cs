namespace Lanternwood.Game;

/// <summary>
/// A dialog of the channel's own. It lies over the whole game, outside its panel stack and its scenes, and ends with exactly one
/// yes or no. Its template is named after its class.
/// </summary>
public abstract class ChannelOverlay : Component {
    /// <summary>Before the game's screens, so that the back key is taken from them.</summary>
    internal const int FrameOrder = -1000;
    private const float OpenSeconds = 0.18f, FirstScale = 0.85f;
    /// <summary>Seconds after a yes. What it was for has unfolded by then; before, the screen behind would flash up between the two.</summary>
    private const float Stay = 0.15f;

    [Authored] public Node card = null!;

    private Action<bool>? onClosed;

    public static T? Open<T>(Action<bool> onClosed) where T : ChannelOverlay {
        if (Templates.Load("PanelPrefab/Platform/" + typeof(T).Name)?.Make().Get<T>() is not { } overlay) {
            onClosed(false);
            return null;
        }
        overlay.onClosed = onClosed;
        overlay.card.LocalScale = new Vector3(FirstScale);
        MusicManager.PlaySoundA("Sound/sound_open");
        return overlay;
    }

    [Operation] public void Close() => End(answer: false);
    [Operation] public void Confirm() => End(answer: true);

    // Not a tween: a scene change kills all of those.
    protected override void OnFrame() {
        card.LocalScale = new Vector3(MathF.Min(card.LocalScale.X + Time.RealDelta * (1 - FirstScale) / OpenSeconds, 1));
        if (Input.TakePress(Key.Escape)) Close();
    }

    private void End(bool answer) {
        if (onClosed is not { } tell) return;
        onClosed = null;
        ExTools.ButtonSound(answer ? "Sound/sound_btn" : "Sound/sound_btn_return");
        tell(answer);
        // It stays until the answer has arrived: a click in between would reach a screen that still waits for it.
        PerFrameCallbacker.Instance.DelayCall(answer ? Stay : 0, Node.Destroy);
    }
}
