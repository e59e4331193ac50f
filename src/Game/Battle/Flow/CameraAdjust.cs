namespace Lanternwood.Game;

/// <summary>The battle's camera: follows the hero into the room, shakes, blinks.</summary>
public sealed class CameraAdjust : Component {
    public Image? mask;
    [Hidden] public bool isShake;

    /// <summary>One shake at a time.</summary>
    public void Shake(float shakeRate) { }
    public void Blink(Color color, float duration, float delay, Action callback) { }
}
