namespace Lanternwood.Game;

/// <summary>A buff for whoever stays in an area, given again and again.</summary>
[Record]
public sealed class ExplosionAdditionInfo {
    public AdditionType type;
    public DamageScaleAndDuration damageScaleAndDuration;
    /// <summary>Seconds between two gifts; all in the area share them.</summary>
    public float cd;
    [Hidden] public float lastAddTime;
    public float unitDuration;
}
