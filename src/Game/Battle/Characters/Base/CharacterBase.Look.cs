namespace Lanternwood.Game;

// The tint of the model: a hit flashes, frost and poison colour it.
partial class CharacterBase {
    private const float FlashStrength = 0.85f;

    private static readonly Color frozen = new(0.6f, 0.88f, 1, 0.6f), cold = new(0.6f, 0.88f, 1, 0.3f), poisoned = new(0.45f, 0.22f, 0.75f, 0.24f);

    /// <summary>A hit tints the figure in these colours, fading over so many seconds.</summary>
    [Authored] public Gradient flashColor = Gradient.White;
    [Authored] public float flashTime = 0.14f;
    /// <summary>Even a light hit flashes so strongly, 0 to 1.</summary>
    [Authored] public float leastFlash;

    private float flash;

    private void Flash(float strength) => flash = MathF.Max(flash, MathF.Max(strength, leastFlash));

    private void UpdateTint() {
        if (mesh is not { Material: var material }) return;
        var tint = BuffTint();
        if (flash > 0) {
            if (flash * FlashStrength > tint.A) tint = flashColor.At(1 - flash).WithAlpha(flash * FlashStrength);
            flash = MathF.Max(flash - Time.Delta / flashTime, 0);
        }
        material.Tint = tint;
    }

    private Color BuffTint() {
        if (ContainsBuff(AdditionType.Freeze)) return frozen;
        if (ContainsBuff(AdditionType.IceSpeedDown)) return cold;
        return ContainsBuff(AdditionType.Poison) ? poisoned : Color.Clear;
    }
}
