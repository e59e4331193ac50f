using System.Collections;

namespace Lanternwood.Engine;

/// <summary>
/// Keys, the mouse and typed text. A window, a test or a scripted play tells what happens; the game sees it from the next frame on,
/// each press for one whole frame at least.
/// </summary>
public static class Input {
    private const int KeyCount = 400;

    private static readonly BitArray told = new(KeyCount), held = new(KeyCount), before = new(KeyCount), tapped = new(KeyCount);
    private static bool mouseTold, mouseTapped;
    private static string typedTold = "";
    private static float wheelTold;
    private static Vector2 placeTold;

    /// <summary>Asked once a frame to tell the news; set by whoever owns a window.</summary>
    public static Action? Source { get; set; }

    /// <summary>Where the pointer is, in virtual pixels from the bottom left.</summary>
    public static Vector2 PointerPosition { get; private set; }
    /// <summary>The left button, which is the only touch.</summary>
    public static bool Touching { get; private set; }
    public static float Wheel { get; private set; }
    /// <summary>Text typed since the last frame.</summary>
    public static string Typed { get; private set; } = "";

    public static bool Held(Key key) => held[(int)key];
    public static bool WentDown(Key key) => held[(int)key] && !before[(int)key];
    public static bool WentUp(Key key) => !held[(int)key] && before[(int)key];

    public static void Tell(Vector2 place, bool touching) {
        placeTold = place;
        if (touching && !mouseTold) mouseTapped = true;
        mouseTold = touching;
    }
    public static void Tell(Key key, bool down) {
        if (down && !told[(int)key]) tapped[(int)key] = true;
        told[(int)key] = down;
    }
    public static void TellWheel(float turn) => wheelTold += turn;
    public static void TellTyped(string text) => typedTold += text;

    /// <summary>The window is no longer in front: nothing is held any more.</summary>
    public static void LoseFocus() {
        told.SetAll(false);
        tapped.SetAll(false);
        mouseTold = mouseTapped = false;
        Pointer.Release();
        Joystick.ReleaseAll();
    }

    internal static void Reset() {
        Source = null;
        told.SetAll(false);
        tapped.SetAll(false);
        held.SetAll(false);
        before.SetAll(false);
        mouseTold = mouseTapped = Touching = false;
        placeTold = PointerPosition = default;
        wheelTold = Wheel = 0;
        typedTold = Typed = "";
    }

    internal static void Sample() {
        Source?.Invoke();
        before.SetAll(false);
        before.Or(held);
        held.SetAll(false);
        // A press that was already over again still counts for one frame.
        held.Or(told).Or(tapped);
        tapped.SetAll(false);
        PointerPosition = placeTold;
        Touching = mouseTold || mouseTapped;
        mouseTapped = false;
        Wheel = wheelTold;
        Typed = typedTold;
        wheelTold = 0;
        typedTold = "";
    }
}
