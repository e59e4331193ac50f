using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lanternwood.Engine;

/// <summary>The game's window: a portrait picture of 9 to 16 in whatever shape the player gives it.</summary>
public static unsafe class Window {
    private const int FramesPerSecond = 60, FewestFrames = 50;
    // The rest of the monitor is left for the title bar and the task bar.
    private const float MostOfMonitor = 0.86f;

    /// <summary>A picture is held back while this share of the screen is still being made, for at most so many seconds.</summary>
    private const float LargestGap = 0.02f, LongestHold = 0.3f;
    /// <summary>The first picture of a scene waits until nothing is missing, but not longer than this.</summary>
    private const float LongestFirstHold = 1.5f;
    /// <summary>Seconds between two frames. On the slowest machine no frame takes so long.</summary>
    private const float ShortestSleep = 30;

    private static Task<SKBitmap>? icon;
    private static double? gapSince;
    /// <summary>Each scene has its own.</summary>
    private static Camera? shownCamera;
    private static Pace pace = null!;
    private static SDL_Window* window;
    private static SDL_GLContextState* context;
    private static double shortestFrame, lastShown;

    public static bool IsOpen { get; private set; }
    private static double Now => SDL_GetTicksNS() / 1e9;

    /// <summary>Ends the program with code 1 and an error line if the system gives no window.</summary>
    /// <param name="complain">Says why instead of the log.</param>
    public static void Open(string title, int width = 540, int height = 960, bool hidden = false, Action<string>? complain = null) {
        SetHints();
        SDL_SetAppMetadata(title, null, title);
        if (!TryOpen(title, width, height, hidden)) {
            (complain ?? Log.Error)($"the game needs a screen and OpenGL 3.3 ({SDL_GetError()})");
            Environment.Exit(1);
        }
        IsOpen = true;
        // Each press is then reported as a touch too, which WindowInput needs. Set before the window is open, this has no effect.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1"u8);
        // A processor that draws never has time for more than the lowest quality: trying it would only make the game stutter.
        // A card that can't carry the best quality shows that in the title, not in a fight.
        pace = Gl.IsSoftware() ? new(levels: 1, level: 0) : new(Quality.Levels.Length, level: Quality.Levels.Length - 1, RefreshRate());
        if (Gl.IsSoftware()) Gl.KeepMemory();
        SetFrameLimit(0);
        if (hidden) return;
        // From here on meshes are made as coarse as they will be drawn.
        Renderer.Quality = Quality.Levels[pace.Level];
        SDL_SetWindowMinimumSize(window, 270, 480);
        FitToMonitor(width, height);
        SDL_ShowWindow(window);
        // Dark until the first picture, which then finds the driver ready.
        Gl.ClearTo(Color.Black);
        SDL_GL_SwapWindow(window);
        CanvasView.Prepare();
        WaitForMonitor();
    }

    private static void SetHints() {
        // The program ends in order by handlers of its own.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        // Natively, Wayland tells nobody that a window is minimized, and leaves its title bar to libraries that players may lack.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        // The desktop keeps its effects, and colours need no table of their own.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_X11_NODIRECTCOLOR, "1"u8);
        // XInput 2 reports each press twice, for the mouse and for the pointer that it moves. Where a window manager looks at presses first,
        // the second report comes late, and a quick click would count twice.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // The press that brings the window to the front counts.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_MAC_SCROLL_MOMENTUM, "1"u8);
    }

    private static bool TryOpen(string title, int width, int height, bool hidden) {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) return false;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        // The world has a depth buffer of its own, and the desktop must not show through the picture.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        // It is shown when it has its size.
        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (!hidden) flags |= SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        window = SDL_CreateWindow(title, width, height, flags);
        context = window == null ? null : SDL_GL_CreateContext(window);
        // Windows without a driver for its card gives a context of OpenGL 1.1, whatever is asked for.
        return context != null && Gl.Open(static name => SDL_GL_GetProcAddress(name));
    }

    /// <summary>Hands memory that drawing no longer uses back to the system. It takes some 10 ms: call it while the screen is covered.</summary>
    public static void ReturnMemory() {
        if (IsOpen && Gl.IsSoftware()) Gl.ReturnMemory();
    }

    /// <summary>By resource path. It is drawn while the game already runs: nobody waits for an icon.</summary>
    public static void SetIcon(string picture) {
        if (Pictures.Load(picture) is { } found) icon = Task.Run(() => Pictures.Draw(found, 128 / found.Height));
    }

    /// <summary>Frames a second, or 0 for as many as there can be.</summary>
    public static void SetFrameLimit(int limit) => shortestFrame = limit > 0 ? 1.0 / limit : 0;

    /// <summary>Scales the window with the monitor's DPI, shrinks it to fit and centres it.</summary>
    private static void FitToMonitor(int width, int height) {
        SDL_Rect monitor;
        if (!SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &monitor)) return;
        // Where windows are counted in points, the system scales them itself.
        float dpiScale = SDL_GetWindowDisplayScale(window) / SDL_GetWindowPixelDensity(window);
        float scale = MathF.Min(MathF.Max(dpiScale, 1), monitor.h * MostOfMonitor / height);
        SDL_SetWindowSize(window, (int)(width * scale), (int)(height * scale));
        SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
    }

    /// <summary>Shows each picture for as many refreshes as come near to 60 pictures a second, so that all stay equally long.</summary>
    internal static void WaitForMonitor() {
        int refreshRate = RefreshRate();
        // 90 Hz stay whole: half of them would count as too slow.
        int refreshes = Math.Clamp((int)MathF.Round((float)refreshRate / FramesPerSecond), 1, Math.Max(refreshRate / FewestFrames, 1));
        if (!SDL_GL_SetSwapInterval(refreshes)) SDL_GL_SetSwapInterval(1);
        // Some drivers don't wait. One more, so that the limit never makes a picture miss its refresh.
        SetFrameLimit(Math.Max(refreshRate, FramesPerSecond) / refreshes + 1);
    }

    /// <summary>The monitor's, or the usual one where the system tells none.</summary>
    private static int RefreshRate() {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        return mode != null && mode->refresh_rate > 1 ? (int)MathF.Round(mode->refresh_rate) : FramesPerSecond;
    }

    /// <summary>Runs the game until its window is closed or it quits, then ends it in order.</summary>
    /// <param name="between">Called between two frames.</param>
    public static void Run(Action? between = null) {
        double last = Now;
        var clock = DateTime.UtcNow;
        while (!Loop.QuitAsked) {
            // Nobody tells of a sleeping machine, and SDL's clock may stand still meanwhile; the system's goes on.
            var clockBefore = clock;
            clock = DateTime.UtcNow;
            bool hasSlept = (clock - clockBefore).TotalSeconds > ShortestSleep;
            Loop.SetBackground(hasSlept || SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED));
            double now = Now;
            if (Loop.InBackground) {
                SDL_Delay(50);
                WindowInput.Tell();
            }
            else {
                if (icon is { IsCompleted: true }) ShowIcon();
                between?.Invoke();
                Loop.Draw = ShowAtPace;
                Input.Source ??= WindowInput.Tell;
                Loop.Frame((float)(now - last));
            }
            last = now;
        }
        Loop.End();
        Close();
    }

    private static void ShowIcon() {
        using var drawn = icon!.Result;
        icon = null;
        // The system wants plain colours, not such as are multiplied by their alpha.
        using var pixels = new SKBitmap(new SKImageInfo(drawn.Width, drawn.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (!drawn.PeekPixels().ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes)) return;
        var image = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, image);
        SDL_DestroySurface(image);
    }

    public static void Close() {
        if (!IsOpen) return;
        IsOpen = false;
        Renderer.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>As well as the machine has time for.</summary>
    private static void ShowAtPace() {
        // Without the focus the window may be hidden, and some desktops then let it show one picture a second.
        if (!Input.FocusLost) pace.Tell(Time.RealDelta, isSeen: Camera.Main is { IsCovered: false } camera && camera == shownCamera);
        int level = Math.Max(pace.Level, Camera.Main?.LeastQuality ?? 0);
        Renderer.Quality = Quality.Levels[Math.Min(level, Quality.Most)];
        Show();
    }

    /// <summary>Draws the scene as it is now.</summary>
    public static void Show() {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Renderer.Draw(width, height);
        bool isFirst = Camera.Main != shownCamera;
        bool hasGap = isFirst ? CanvasView.MissingShare > 0 || Renderer.IsMissingPictures : CanvasView.MissingShare >= LargestGap;
        gapSince = hasGap ? gapSince ?? Now : null;
        if (Now - gapSince < (isFirst ? LongestFirstHold : LongestHold)) {
            // The last picture stays a moment longer, rather than showing a screen with its parts missing.
            SDL_Delay(500 / FramesPerSecond);
            return;
        }
        shownCamera = Camera.Main;
        SDL_GL_SwapWindow(window);
        if (lastShown + shortestFrame - Now is > 0 and var rest) SDL_DelayPrecise((ulong)(rest * 1e9));
        lastShown = Now;
    }

    /// <summary>What the player has copied, here or in another program, as one line. Empty if it is no text, and without a window.</summary>
    public static string CopiedText() => IsOpen ? SDL_GetClipboardText()?.ReplaceLineEndings("") ?? "" : "";

    /// <summary>While nobody types, the system's help with writing would take the keys that steer.</summary>
    internal static void ListenForText(bool isTyping) {
        if (isTyping == SDL_TextInputActive(window)) return;
        if (isTyping) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    /// <summary>A place in the window, from its upper left, as a place on the virtual screen.</summary>
    internal static Vector2 ToScreen(Vector2 place) {
        var area = Renderer.Area;
        if (area.Width == 0) return default;
        // On a Retina screen the pointer comes in points and the area is in pixels. Above it lies as much as below.
        place = place * SDL_GetWindowPixelDensity(window) - new Vector2(area.X, area.Y);
        return new(place.X / area.Width * Camera.ScreenWidth, (1 - place.Y / area.Height) * Camera.ScreenHeight);
    }

    /// <summary>Writes the scene as it would look now to a PNG file.</summary>
    public static void Save(string file) {
        using var picture = Take(720, 1280);
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    /// <summary>The scene as it would look now.</summary>
    public static SKBitmap Take(int width, int height) {
        byte[] pixels;
        do {
            // Pictures seen for the first time are made in the background.
            Renderer.Take(width, height);
            Pictures.Finish();
            pixels = Renderer.Take(width, height);
        } while (Pictures.Busy || Renderer.IsDrawingScenery);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        return picture;
    }
}
