using System.Collections;

namespace Lanternwood.Engine;

/// <summary>
/// Keys, the mouse and typed text. A window, a test or a scripted play tells what happens, and the game sees it from the next frame on, in
/// its order: whatever would undo or overtake something there waits for another frame, so that the shortest press lasts for a whole one.
/// </summary>
public static class Input {
    private const int KeyCount = 512;

    /// <summary>Typed text, or what a key did, or else the pointer.</summary>
    private readonly record struct Report(string? Text = null, Key? Key = null, bool IsDown = false, Vector2 Position = default);

    private static readonly Queue<Report> reports = [];
    private static readonly BitArray held = new(KeyCount), heldBefore = new(KeyCount);
    private static bool isFrameFull, reportedFocusLoss, hasFocus;
    private static float reportedWheel;

    /// <summary>Called once a frame to report new input; set by whoever owns a window.</summary>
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

    public static void Tell(Vector2 position, bool touching) => reports.Enqueue(new(IsDown: touching, Position: position));
    public static void Tell(Key key, bool down) => reports.Enqueue(new(Key: key, IsDown: down));
    public static void TellWheel(float turn) => reportedWheel += turn;
    public static void TellTyped(string text) => reports.Enqueue(new(text));

    public static void TellFocus(bool has) {
        if (hasFocus && !has) LoseFocus();
        hasFocus = has;
    }

    /// <summary>Releases all keys and the pointer when the window loses the focus.</summary>
    public static void LoseFocus() {
        reports.Clear();
        held.SetAll(false);
        Touching = false;
        reportedFocusLoss = true;
        Pointer.Release();
        Joystick.ReleaseAll();
    }

    internal static void Reset() {
        Source = null;
        reports.Clear();
        held.SetAll(false);
        heldBefore.SetAll(false);
        Touching = reportedFocusLoss = FocusLost = false;
        hasFocus = true;
        PointerPosition = default;
        reportedWheel = Wheel = 0;
        Typed = "";
    }

    internal static void Sample() {
        Source?.Invoke();
        heldBefore.SetAll(false);
        heldBefore.Or(held);
        Typed = "";
        isFrameFull = false;
        while (reports.TryPeek(out var report) && Take(report)) reports.Dequeue();
        FocusLost = reportedFocusLoss || !hasFocus;
        reportedFocusLoss = false;
        Wheel = reportedWheel;
        reportedWheel = 0;
    }

    /// <summary>The game looks at the pointer first, then at text, then at keys. False if a report has to wait for the next frame.</summary>
    private static bool Take(in Report report) {
        if (isFrameFull) return false;
        if (report.Text is { } text) Typed += text;
        else if (report.Key is { } key) {
            if (Held(key) == report.IsDown) return true;
            if (Held(key) != heldBefore[(int)key]) return false;
            held[(int)key] = report.IsDown;
            // A touch or text that follows on these must not come before them.
            isFrameFull = report.IsDown && (key is Key.Escape or Key.Enter or Key.Backspace || WantsToPaste());
        }
        else {
            isFrameFull = report.IsDown != Touching;
            if (isFrameFull && Typed.Length > 0) return false;
            (PointerPosition, Touching) = (report.Position, report.IsDown);
        }
        return true;
    }
}
