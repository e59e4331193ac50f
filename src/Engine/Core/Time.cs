namespace Lanternwood.Engine;

/// <summary>The clocks. Game time follows <see cref="Scale"/>, real time does not.</summary>
public static class Time {
    /// <summary>Seconds of one physics step.</summary>
    public const float StepLength = 0.02f;
    internal const double StepLengthExact = 0.02;

    /// <summary>The moment of what has not happened yet: every cool-down since then is over.</summary>
    public const float Never = float.NegativeInfinity;

    private const float LongestFrame = 0.1f;

    private static double now, stepNow, real, accumulated;
    private static float delta;

    public static float Scale = 1;

    /// <summary>Scaled length of this frame; inside a physics step the length of the step.</summary>
    public static float Delta => InStep ? StepLength : delta;
    /// <summary>Unscaled, uncapped length of this frame.</summary>
    public static float RealDelta { get; private set; }
    /// <summary>Game clock in seconds; inside a physics step the moment of that step.</summary>
    public static float Now => (float)(InStep ? stepNow : now);
    /// <summary>Degrees that something has turned by <see cref="Now"/>, in a full circle. They stay exact when the game runs for days.</summary>
    public static float Turned(float degreesPerSecond) => (float)((InStep ? stepNow : now) * degreesPerSecond % 360);
    /// <summary>Unscaled seconds since the start.</summary>
    public static float Real => (float)real;
    /// <summary>The same to 100 ns, for clocks that run for days.</summary>
    public static long RealTicks => (long)(real * TimeSpan.TicksPerSecond);
    public static int Frame { get; private set; }
    /// <summary>Physics steps begun so far.</summary>
    public static int Steps { get; private set; }
    public static bool InStep { get; private set; }
    /// <summary>Game time does not pass in this frame.</summary>
    internal static bool Paused => Scale == 0 || (delta == 0 && RealDelta > 0);

    /// <summary>For interpolation: how far this frame lies between the last two steps, 0 to 1.</summary>
    public static float StepFraction => Math.Clamp((float)(accumulated / StepLength), 0, 1);

    internal static void Reset() {
        now = stepNow = real = accumulated = 0;
        delta = RealDelta = 0;
        Scale = 1;
        Frame = Steps = 0;
        InStep = false;
    }

    internal static void Advance(float realDelta) {
        Frame++;
        RealDelta = realDelta;
        real += realDelta;
        delta = MathF.Min(realDelta, LongestFrame) * Scale;
        now += delta;
        accumulated += delta;
    }

    internal static bool BeginStep() {
        // A pause set by a step takes effect at once: the accumulated time is dropped.
        if (Scale == 0) {
            accumulated = 0;
            stepNow = now;
            return false;
        }
        if (accumulated < StepLength - 1e-6) return false;
        accumulated -= StepLength;
        stepNow = now - accumulated;
        Steps++;
        InStep = true;
        return true;
    }

    internal static void EndStep() => InStep = false;
}
