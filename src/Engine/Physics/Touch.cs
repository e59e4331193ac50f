namespace Lanternwood.Engine;

/// <summary>Two colliders that touch, for as long as they do.</summary>
internal sealed class Touch {
    public Collider A = null!, B = null!;
    public long Key;
    public int FirstStep, LastStep;
    /// <summary>Time of impact within its first step, 0 to 1.</summary>
    public float TimeOfImpact;
    /// <summary>Where A was at that moment.</summary>
    public Vector2 Place;
    public Vector3 Point;
    /// <summary>From B to A.</summary>
    public Vector2 Normal;
    public bool Trigger;
    /// <summary>Belongs to a contact that is told already: nobody hears of it.</summary>
    public bool Quiet;
    public bool ToldA, ToldB;

    /// <summary>Still there, and not switched off since.</summary>
    public bool HasA => A.Session == (int)(Key >> 32);
    public bool HasB => B.Session == (int)Key;

    public static long KeyOf(Collider a, Collider b) => (long)a.Session << 32 | (uint)b.Session;
}
