namespace Lanternwood.Game;

public enum StrikeType { Explosion, Comet }

/// <summary>A mark on the floor: get away from here.</summary>
public class StrikeBall : Component {
    public float waitTime = 1.5f;
    public StrikeType strikeType;
    [Hidden] public DamageInfo damageInfo;
    [Hidden] public bool haveSound = true;
}
