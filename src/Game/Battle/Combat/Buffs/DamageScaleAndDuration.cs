namespace Lanternwood.Game;

/// <summary>How strong, and for how many seconds.</summary>
[Record]
public struct DamageScaleAndDuration(float damageScale, float duration) {
    [Authored] public float damageScale = damageScale, duration = duration;
}
