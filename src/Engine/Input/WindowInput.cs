using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>Tells <see cref="Input"/> what happens in the window.</summary>
internal static class WindowInput {
    private static readonly Key[] keys = Enum.GetValues<Key>()[1..];

    public static void Tell() {
        Input.TellFocus(Raylib.IsWindowFocused());
        Input.Tell(Window.ToScreen(Raylib.GetMousePosition()), Raylib.IsMouseButtonDown(MouseButton.Left));
        // The queue also holds presses that began and ended within one frame.
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed()) Input.Tell((Key)code, down: true);
        foreach (var key in keys) Input.Tell(key, Raylib.IsKeyDown((KeyboardKey)key));
        Input.TellWheel(Raylib.GetMouseWheelMove());
        for (int code = Raylib.GetCharPressed(); code != 0; code = Raylib.GetCharPressed()) Input.TellTyped(char.ConvertFromUtf32(code));
    }
}
