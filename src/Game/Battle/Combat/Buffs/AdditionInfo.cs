namespace Lanternwood.Game;

/// <summary>A buff: on its way to a fighter, or at work on one.</summary>
public sealed class AdditionInfo {
    public AdditionType additionType;
    /// <summary>Its strength, and the seconds left.</summary>
    public DamageScaleAndDuration damageScaleAndDuration;
    /// <summary>Whatever the kind needs: a place, a bullet's name, an action.</summary>
    public object? objectArgs;
    public int level;
    public CharacterBase? source;
    /// <summary>Damage that it deals later counts as an attack.</summary>
    public bool isAtkCount;
    public float unitTimer;
    /// <summary>Seconds between ticks; 0 for none.</summary>
    public float unitDuration;
    public Action? onUnit, onEnd;
    public Node? particle;

    public AdditionInfo() { }
    public AdditionInfo(AdditionType type, float damageScale = 0, float duration = 0) {
        additionType = type;
        damageScaleAndDuration = new(damageScale, duration);
    }

    /// <summary>A copy without the effect that the original may show.</summary>
    public AdditionInfo Clone() {
        var copy = (AdditionInfo)MemberwiseClone();
        copy.particle = null;
        return copy;
    }
}
