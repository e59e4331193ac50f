using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>Tells <see cref="Input"/> what happens in the window.</summary>
internal static class WindowInput {
    private static readonly Key[] keys = Enum.GetValues<Key>()[1..];
    private static bool inFront = true;

    public static void Tell() {
        bool now = Raylib.IsWindowFocused();
        if (inFront && !now) Input.LoseFocus();
        inFront = now;
        Input.Tell(Window.ToScreen(Raylib.GetMousePosition()), Raylib.IsMouseButtonDown(MouseButton.Left));
        // A short press may be over before anyone looks.
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed()) Input.Tell((Key)code, true);
        foreach (var key in keys) Input.Tell(key, Raylib.IsKeyDown((KeyboardKey)key));
        Input.TellWheel(Raylib.GetMouseWheelMove());
        for (int code = Raylib.GetCharPressed(); code != 0; code = Raylib.GetCharPressed()) Input.TellTyped(char.ConvertFromUtf32(code));
    }
}
