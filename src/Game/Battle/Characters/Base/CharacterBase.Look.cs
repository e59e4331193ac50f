namespace Lanternwood.Game;

// The tint of the model: a hit flashes, frost and poison colour it.
partial class CharacterBase {
    private const float FlashTime = 0.14f;
    private const float FlashStrength = 0.85f;

    private static readonly Color frozen = new(0.6f, 0.88f, 1, 0.6f), cold = new(0.6f, 0.88f, 1, 0.3f), poisoned = new(0.5f, 0.8f, 0.2f, 0.28f);

    private float flash;

    private void Flash(float strength) => flash = MathF.Max(flash, strength);

    private void UpdateTint() {
        if (mesh is not { Material: var material }) return;
        var tint = BuffTint();
        if (flash > 0) {
            if (flash * FlashStrength > tint.A) tint = Color.White.WithAlpha(flash * FlashStrength);
            flash = MathF.Max(flash - Time.Delta / FlashTime, 0);
        }
        material.Tint = tint;
    }

    private Color BuffTint() {
        if (ContainsBuff(AdditionType.Freeze)) return frozen;
        if (ContainsBuff(AdditionType.IceSpeedDown)) return cold;
        return ContainsBuff(AdditionType.Poison) ? poisoned : Color.Clear;
    }
}
