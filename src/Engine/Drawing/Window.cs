using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Raylib_cs;
using SkiaSharp;

namespace Lanternwood.Engine;

/// <summary>The game's window: a portrait picture of 9 to 16 in whatever shape the player gives it.</summary>
public static partial class Window {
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

    public static bool IsOpen { get; private set; }

    /// <summary>Ends the program with code 1 and an error line if the system gives no window.</summary>
    public static unsafe void Open(string title, int width = 540, int height = 960, bool hidden = false) {
        Raylib.SetConfigFlags(hidden ? ConfigFlags.HiddenWindow : VisibleFlags());
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetTraceLogCallback(&EndWithoutWindow);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        IsOpen = true;
        // A processor that draws never has time for more than the lowest quality: trying it would only make the game stutter.
        // A card that can't carry the best quality shows that in the title, not in a fight.
        pace = Gl.IsSoftware() ? new(levels: 1, level: 0) : new(Quality.Levels.Length, level: Quality.Levels.Length - 1, RefreshRate());
        if (Gl.IsSoftware()) Gl.KeepMemory();
        Raylib.SetExitKey(KeyboardKey.Null);
        if (hidden) return;
        // From here on meshes are made as coarse as they will be drawn.
        Renderer.Quality = Quality.Levels[pace.Level];
        Raylib.SetWindowMinSize(270, 480);
        FitToMonitor(width, height);
        Raylib.SetTargetFPS(FrameLimit());
    }

    /// <summary>Hands memory that drawing no longer uses back to the system. It takes some 10 ms: call it while the screen is covered.</summary>
    public static void ReturnMemory() {
        if (IsOpen && Gl.IsSoftware()) Gl.ReturnMemory();
    }

    /// <summary>By resource path. It is drawn while the game already runs: nobody waits for an icon.</summary>
    public static void SetIcon(string picture) {
        if (Pictures.Load(picture) is { } found) icon = Task.Run(() => Pictures.Draw(found, 128 / found.Height));
    }

    /// <summary>Frames a second; without a window it does nothing.</summary>
    public static void SetFrameLimit(int limit) {
        if (IsOpen) Raylib.SetTargetFPS(limit);
    }

    /// <summary>The library crashes when it gets no window, but logs the reason first. Errors after its line about the display do no harm.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void EndWithoutWindow(int level, sbyte* format, sbyte* values) {
        string line = Logging.GetLogMessage((nint)format, (nint)values);
        IsOpen |= line.StartsWith("DISPLAY: ", StringComparison.Ordinal);
        if (IsOpen || !NoWindow().IsMatch(line)) return;
        Log.Error($"there is no window: the game needs a screen and OpenGL 3.3 ({line})");
        Environment.Exit(1);
    }

    // GLFW's errors: no such API, version or pixel format, and a refusal by the system.
    [GeneratedRegex("^GLFW: (Failed to initialize|Error: 6554[2-5] )")]
    private static partial Regex NoWindow();

    private static ConfigFlags VisibleFlags() {
        // Without AlwaysRunWindow the library halts the loop while the window is minimized, and the game is never told.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;
        // Only macOS counts windows in points and needs to be asked for all pixels; elsewhere sizes are pixels already.
        return OperatingSystem.IsMacOS() ? flags | ConfigFlags.HighDpiWindow : flags;
    }

    /// <summary>Scales the window with the monitor's DPI, shrinks it to fit and centres it.</summary>
    private static void FitToMonitor(int width, int height) {
        int monitor = Raylib.GetCurrentMonitor();
        var monitorSize = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (monitorSize.Y <= 0) return;
        float dpiScale = OperatingSystem.IsMacOS() ? 1 : MathF.Max(Raylib.GetWindowScaleDPI().Y, 1);
        var size = new Vector2(width, height) * MathF.Min(dpiScale, monitorSize.Y * MostOfMonitor / height);
        var corner = Raylib.GetMonitorPosition(monitor) + (monitorSize - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>The refresh rate, divided by a whole number to come near 60, so that every frame stays equally long on screen.</summary>
    private static int FrameLimit() {
        int refreshRate = RefreshRate();
        if (refreshRate < FramesPerSecond) return FramesPerSecond;
        // 90 Hz stay whole: half of them would count as too slow.
        int blanks = Math.Min((int)MathF.Round((float)refreshRate / FramesPerSecond), refreshRate / FewestFrames);
        // One more, so that the limiter never makes a frame miss its vertical blank.
        return refreshRate / blanks + 1;
    }

    /// <summary>The monitor's, or the usual one where the system tells none: that can be 0 or 1.</summary>
    private static int RefreshRate() => Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 1 and var rate ? rate : FramesPerSecond;

    /// <summary>Runs the game until its window is closed or it quits, then ends it in order.</summary>
    /// <param name="between">Called between two frames.</param>
    public static void Run(Action? between = null) {
        double last = Raylib.GetTime();
        var clock = DateTime.UtcNow;
        while (!Raylib.WindowShouldClose() && !Loop.QuitAsked) {
            // Nobody tells of a sleeping machine, and the library's clock stands still meanwhile; the system's goes on.
            var clockBefore = clock;
            clock = DateTime.UtcNow;
            bool hasSlept = (clock - clockBefore).TotalSeconds > ShortestSleep;
            Loop.SetBackground(hasSlept || Raylib.IsWindowMinimized());
            double now = Raylib.GetTime();
            if (Loop.InBackground) {
                Raylib.WaitTime(0.05);
                Raylib.PollInputEvents();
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
        Loop.Quit();
        Loop.End();
        Close();
    }

    private static unsafe void ShowIcon() {
        using var drawn = icon!.Result;
        icon = null;
        // The system wants plain colours, not such as are multiplied by their alpha.
        using var pixels = new SKBitmap(new SKImageInfo(drawn.Width, drawn.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (!drawn.PeekPixels().ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes)) return;
        Raylib.SetWindowIcon(new Raylib_cs.Image {
            Data = (void*)pixels.GetPixels(),
            Width = pixels.Width,
            Height = pixels.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        });
    }

    public static void Close() {
        if (!IsOpen) return;
        IsOpen = false;
        Renderer.Close();
        Raylib.CloseWindow();
    }

    /// <summary>As well as the machine has time for.</summary>
    private static void ShowAtPace() {
        pace.Tell(Time.RealDelta, isSeen: Camera.Main is { IsCovered: false } camera && camera == shownCamera);
        int level = Math.Max(pace.Level, Camera.Main?.LeastQuality ?? 0);
        Renderer.Quality = Quality.Levels[Math.Min(level, Quality.Most)];
        Show();
    }

    /// <summary>Draws the scene as it is now.</summary>
    public static void Show() {
        CollectInput();
        Raylib.BeginDrawing();
        Renderer.Draw(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        CollectInput();
        bool isFirst = Camera.Main != shownCamera;
        bool hasGap = isFirst ? CanvasView.MissingShare > 0 || Renderer.IsMissingPictures : CanvasView.MissingShare >= LargestGap;
        gapSince = hasGap ? gapSince ?? Raylib.GetTime() : null;
        if (Raylib.GetTime() - gapSince < (isFirst ? LongestFirstHold : LongestHold)) {
            // The last picture stays a moment longer, rather than showing a screen with its parts missing.
            Raylib.WaitTime(0.5 / FramesPerSecond);
            Raylib.PollInputEvents();
            return;
        }
        shownCamera = Camera.Main;
        // Shows the picture, waits for the next frame's time and collects the window's events.
        Raylib.EndDrawing();
    }

    /// <summary>
    /// The library knows only whether the button is down now, so a click that begins and ends between two questions is lost: long frames
    /// ask more than once.
    /// </summary>
    private static void CollectInput() {
        Raylib.PollInputEvents();
        Input.Source?.Invoke();
        // The next question would forget this answer.
        if (Raylib.WindowShouldClose()) Loop.Quit();
    }

    /// <summary>What the player has copied, here or in another program, as one line. Empty if it is no text, and without a window.</summary>
    public static string CopiedText() => IsOpen ? Raylib.GetClipboardText_()?.ReplaceLineEndings("") ?? "" : "";

    /// <summary>A place in the window, from its upper left, as a place on the virtual screen.</summary>
    public static Vector2 ToScreen(Vector2 place) {
        var (x, y, width, height) = Renderer.Area;
        if (width == 0 || Raylib.GetScreenHeight() == 0) return default;
        // On a Retina screen the pointer comes in points and the area is in pixels.
        place *= (float)Raylib.GetRenderHeight() / Raylib.GetScreenHeight();
        return new((place.X - x) / width * Camera.ScreenWidth, (Raylib.GetRenderHeight() - place.Y - y) / height * Camera.ScreenHeight);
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
