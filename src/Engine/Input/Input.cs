using System.Collections;

namespace Lanternwood.Engine;

/// <summary>
/// Keys, the mouse and typed text. A window, a test or a scripted play tells what happens; the game sees it from the next frame on,
/// each press for one whole frame at least.
/// </summary>
public static class Input {
    private const int KeyCount = 400;

    private static readonly BitArray reported = new(KeyCount), held = new(KeyCount), heldBefore = new(KeyCount), tapped = new(KeyCount);
    private static bool reportedTouching, touchTapped, reportedFocusLoss, hasFocus;
    private static string reportedText = "";
    private static float reportedWheel;
    private static Vector2 reportedPosition;

    /// <summary>Called at least once a frame to report new input; set by whoever owns a window.</summary>
    public static Action? Source { get; set; }

    /// <summary>Where the pointer is, in virtual pixels from the bottom left.</summary>
    public static Vector2 PointerPosition { get; private set; }
    /// <summary>The left button, which is the only touch.</summary>
    public static bool Touching { get; private set; }
    public static float Wheel { get; private set; }
    /// <summary>Text typed since the last frame.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>The window is without the focus, or was since the last frame.</summary>
    public static bool FocusLost { get; private set; }

    public static bool Held(Key key) => held[(int)key];
    public static bool WentDown(Key key) => held[(int)key] && !heldBefore[(int)key];
    /// <summary>The same, but whoever asks later in this frame does not see the press.</summary>
    public static bool TakePress(Key key) {
        if (!WentDown(key)) return false;
        heldBefore[(int)key] = true;
        return true;
    }

    /// <summary>The keys that paste went down.</summary>
    public static bool WantsToPaste() {
        var (left, right) = OperatingSystem.IsMacOS() ? (Key.LeftCommand, Key.RightCommand) : (Key.LeftControl, Key.RightControl);
        return WentDown(Key.V) && (Held(left) || Held(right));
    }

    public static void Tell(Vector2 position, bool touching) {
        reportedPosition = position;
        if (touching && !reportedTouching) touchTapped = true;
        reportedTouching = touching;
    }
    public static void Tell(Key key, bool down) {
        if (down && !reported[(int)key]) tapped[(int)key] = true;
        reported[(int)key] = down;
    }
    public static void TellWheel(float turn) => reportedWheel += turn;
    public static void TellTyped(string text) => reportedText += text;

    public static void TellFocus(bool has) {
        if (hasFocus && !has) LoseFocus();
        hasFocus = has;
    }

    /// <summary>Releases all keys and the pointer when the window loses the focus.</summary>
    public static void LoseFocus() {
        reported.SetAll(false);
        tapped.SetAll(false);
        reportedTouching = touchTapped = false;
        reportedFocusLoss = true;
        Pointer.Release();
        Joystick.ReleaseAll();
    }

    internal static void Reset() {
        Source = null;
        reported.SetAll(false);
        tapped.SetAll(false);
        held.SetAll(false);
        heldBefore.SetAll(false);
        reportedTouching = touchTapped = Touching = false;
        reportedFocusLoss = FocusLost = false;
        hasFocus = true;
        reportedPosition = PointerPosition = default;
        reportedWheel = Wheel = 0;
        reportedText = Typed = "";
    }

    internal static void Sample() {
        Source?.Invoke();
        heldBefore.SetAll(false);
        heldBefore.Or(held);
        held.SetAll(false);
        // A press that was already over again still counts for one frame.
        held.Or(reported).Or(tapped);
        tapped.SetAll(false);
        PointerPosition = reportedPosition;
        Touching = reportedTouching || touchTapped;
        touchTapped = false;
        FocusLost = reportedFocusLoss || !hasFocus;
        reportedFocusLoss = false;
        Wheel = reportedWheel;
        Typed = reportedText;
        reportedWheel = 0;
        reportedText = "";
    }
}
