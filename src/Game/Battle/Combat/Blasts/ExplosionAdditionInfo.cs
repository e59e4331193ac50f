namespace Lanternwood.Game;

/// <summary>A buff for whoever stays in an area, given again and again.</summary>
[Record]
public sealed class ExplosionAdditionInfo {
    [Authored] public AdditionType type;
    [Authored] public DamageScaleAndDuration damageScaleAndDuration;
    /// <summary>Seconds between two applications; all in the area share them.</summary>
    [Authored] public float cd;
    public float lastAddTime = Time.Never;
    [Authored] public float unitDuration;
}
