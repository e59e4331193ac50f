using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>Tells <see cref="Input"/> what happens in the window.</summary>
internal static class WindowInput {
    private static readonly Key[] keys = Enum.GetValues<Key>()[1..];
    private static bool hadFocus, isAttended = true;

    public static void Tell() {
        bool isPressed = Raylib.IsMouseButtonDown(MouseButton.Left);
        Input.TellFocus(IsAttended(isPressed));
        Input.Tell(Window.ToScreen(Raylib.GetMousePosition()), isPressed);
        // The queue also holds presses that began and ended within one frame.
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed()) Input.Tell((Key)code, down: true);
        foreach (var key in keys) Input.Tell(key, Raylib.IsKeyDown((KeyboardKey)key));
        Input.TellWheel(Raylib.GetMouseWheelMove());
        for (int code = Raylib.GetCharPressed(); code != 0; code = Raylib.GetCharPressed()) Input.TellTyped(char.ConvertFromUtf32(code));
    }

    /// <summary>The focus says whether the player is here, and so does a press: without a window manager no press brings the focus back.</summary>
    private static bool IsAttended(bool isPressed) {
        bool hasFocus = Raylib.IsWindowFocused();
        if (hasFocus != hadFocus) isAttended = hasFocus;
        else if (isPressed) isAttended = true;
        hadFocus = hasFocus;
        return isAttended;
    }
}
