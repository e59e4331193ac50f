namespace Lanternwood.Game;

public enum EnemyType {
    /// <summary>Stays frozen twice as long.</summary>
    Light = 1,
    /// <summary>Is slowed by a fifth less.</summary>
    Heavy,
    /// <summary>Immune to freeze, stun, confusion and head shots.</summary>
    Boss,
    /// <summary>Always drops two hearts.</summary>
    Elite,
}
