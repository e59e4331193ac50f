namespace Lanternwood.Game;

/// <summary>A number on show that runs after the real one.</summary>
public sealed class StepNumber {
    private const float StepSeconds = 0.01667f;
    private string? lastGuid;

    public double RealNumber { get; set; }
    public double DisplayNumber { get; set; }
    /// <summary>Above 0: units a second. Below 0: in how many steps of 1/60 s the distance would be covered. 0: stands still.</summary>
    public double StepRate { get; set; }
    public double MinStepNumberInNegativeStepRate { get; set; }
    public bool AffectWithTimeScale { get; set; }

    public bool IsReachRealNumber => RealNumber == DisplayNumber;

    public StepNumber(bool startAutoStep, double stepRate, double minStepNumberInNegativeStepRate) {
        StepRate = stepRate;
        MinStepNumberInNegativeStepRate = minStepNumberInNegativeStepRate;
        if (startAutoStep) StartAutoStep();
    }

    public void StartAutoStep() {
        if (lastGuid is not null) return;
        lastGuid = Guid.NewGuid().ToString();
        // The dispatcher must not keep a number alive that nobody shows any more.
        var self = new WeakReference<StepNumber>(this);
        PerFrameCallbacker.AddPerFrameCallback(lastGuid, () => {
            if (self.TryGetTarget(out var number)) number.Step();
        }, this);
    }

    public void StopAutoStep() {
        if (lastGuid is null) return;
        PerFrameCallbacker.RemovePerFrameCallback(lastGuid);
        lastGuid = null;
    }

    /// <summary>One step towards the real number, never past it.</summary>
    public void Step() {
        double distance = RealNumber - DisplayNumber;
        if (StepRate == 0 || distance == 0) return;
        float delta = AffectWithTimeScale ? Time.Delta : PerFrameCallbacker.PerFrameDeltaTime;
        if (delta == 0) return;
        double step = StepRate > 0
            ? StepRate * delta
            : Math.Max(Math.Abs(distance) / -StepRate, MinStepNumberInNegativeStepRate) * (delta / StepSeconds);
        DisplayNumber = step >= Math.Abs(distance) ? RealNumber : DisplayNumber + Math.Sign(distance) * step;
    }
}
