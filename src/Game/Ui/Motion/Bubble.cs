namespace Lanternwood.Game;

/// <summary>Wiggles or pulses for as long as it is enabled.</summary>
public sealed class Bubble : Component {
    public enum Effect { None, Wiggle, Pulse }

    private const float Swell = 1.065f;

    /// <summary>Seconds of half a pulse.</summary>
    [Authored] public float time = 0.15f;
    [Authored] public Effect effect = Effect.Pulse;

    protected override void OnEnabled() {
        Tweens.Kill(Node);
        if (effect == Effect.Pulse) EffectTwo();
        else if (effect == Effect.Wiggle) EffectOne();
    }

    protected override void OnDisabled() => Tweens.Kill(Node);

    public void EffectOne() => Wiggle.Start(Node, degrees: 7, pause: 0.5f);

    public void EffectTwo() {
        var pulse = Tween.Sequence(Node).Unscaled();
        foreach (float scale in (ReadOnlySpan<float>)[Swell, 1, Swell, 1]) pulse.Append(Tween.Scale(Node, scale, time).Ease(Ease.Linear));
        pulse.Wait(0.8f).Repeat();
    }
}
