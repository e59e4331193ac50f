using SDL;
using static SDL.SDL3;

namespace Lanternwood.Engine;

/// <summary>Tells <see cref="Input"/> what happens in the window.</summary>
internal static unsafe class WindowInput {
    private static bool isPressed;
    private static Vector2 position;

    /// <summary>Everything since the last call, in its order.</summary>
    public static void Tell() {
        Window.ListenForText(isTyping: Pointer.Selected.OrNone()?.Get<InputField>() is not null);
        SDL_Event e;
        while (SDL_PollEvent(&e)) {
            switch (e.Type) {
                case SDL_EventType.SDL_EVENT_QUIT: Loop.Quit(); break;
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                    Window.WaitForMonitor();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Input.TellFocus(true); break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    isPressed = false;
                    Input.TellFocus(false);
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP: Input.Tell((Key)e.key.scancode, e.key.down); break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT: Input.TellTyped(e.text.GetText() ?? ""); break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    position = new(e.motion.x, e.motion.y);
                    Input.Tell(Window.ToScreen(position), isPressed);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                    if (e.button.Button == SDLButton.SDL_BUTTON_LEFT) Press(e.button.down);
                    break;
                // If the button was let go over another window, SDL reports the next press only as a touch.
                case SDL_EventType.SDL_EVENT_FINGER_DOWN when e.tfinger.touchID == SDL_MOUSE_TOUCHID: Press(true); break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                    Input.TellWheel(MathF.Abs(e.wheel.x) > MathF.Abs(e.wheel.y) ? -e.wheel.x : e.wheel.y);
                    break;
            }
        }
    }

    private static void Press(bool isDown) {
        isPressed = isDown;
        // Who presses is here: without a window manager nothing else brings the focus back.
        if (isDown) Input.TellFocus(true);
        Input.Tell(Window.ToScreen(position), isDown);
    }
}
