namespace Lanternwood.Engine;

/// <summary>
/// Runs the game frame by frame in a fixed order. The caller gives each frame's length, so the same frames give the same
/// game with or without a window.
/// </summary>
public static class Loop {
    /// <summary>True when the game goes to the background, false when it is back.</summary>
    public static event Action<bool>? Paused;
    /// <summary>After everything else of the frame, just before destroyed nodes leave.</summary>
    public static event Action? Ending;
    /// <summary>After the last destroy hook: the last chance to write anything.</summary>
    public static event Action? Exiting;

    /// <summary>Draws the frame; set by whoever owns a window.</summary>
    public static Action? Draw { get; set; }
    public static bool QuitAsked { get; private set; }
    public static bool InBackground { get; private set; }

    /// <summary>A fresh, empty engine. Can be called again and again.</summary>
    public static void Init(string resources, ulong seed = 1) {
        QuitAsked = InBackground = false;
        Paused = null;
        Ending = Exiting = null;
        Draw = null;
        Scenes.Reset();
        Lifecycle.Reset();
        Routine.Reset();
        Time.Reset();
        Rng.Seed(seed);
        Layers.Reset();
        Resources.Init(resources);
        Fields.Init();
        Templates.Reset();
        Models.Reset();
        Input.Reset();
        Pointer.Reset();
        Physics.Reset();
        Tweens.Reset();
        Animators.Reset();
        Effects.Reset();
        Layout.Reset();
        Sounds.Reset();
    }

    public static void Frame(float realDelta) {
        if (InBackground) return;
        Time.Advance(realDelta);
        Input.Sample();
        Pointer.Dispatch();
        while (Time.BeginStep()) {
            Lifecycle.StartPending();
            Physics.BeginStep();
            Pass.Step.Run();
            Tweens.Step();
            Physics.Step();
            Time.EndStep();
        }
        Lifecycle.StartPending();
        Pass.Frame.Run();
        Routine.StepAll();
        Tweens.Frame();
        Animators.Tick();
        // What was made in this frame is drawn in it, so it must be in its place.
        Lifecycle.StartPending();
        Pass.Late.Run();
        Effects.Tick();
        Ending.Raise();
        Lifecycle.RunDestroyHooks();
        Layout.Run();
        Animators.ShowFirstPoses();
        Sounds.Tick(realDelta);
        Draw?.Invoke();
        Scenes.SwitchIfAsked();
    }

    /// <summary>For tests: frames until a game time has passed.</summary>
    public static void Run(float seconds, float frame = 1f / 60) {
        int frames = (int)MathF.Round(seconds / frame);
        for (int i = 0; i < frames; i++) Frame(frame);
    }

    public static void SetBackground(bool background) {
        if (InBackground == background) return;
        InBackground = background;
        // Nobody tells of keys that were let go while the machine slept.
        if (background) Input.LoseFocus();
        Paused.Raise(background);
    }

    /// <summary>Asks for the end; this frame is still finished.</summary>
    public static void Quit() => QuitAsked = true;

    /// <summary>Runs every destroy hook, then <see cref="Exiting"/>.</summary>
    public static void End() {
        Scenes.DestroyAll();
        Exiting.Raise();
    }
}
