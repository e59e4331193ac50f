namespace Lanternwood.Engine;

/// <summary>A point of a band with its width and colour there, and how far along it lies.</summary>
internal readonly record struct BandPoint(Vector3 Place, float Width, Color Color, float Along) {
    private const float MaxGap = 0.03f, MaxColorGap = 0.06f;

    /// <summary>Whether a straight band from one point to another goes through it, as nearly as can be seen.</summary>
    public bool IsBetween(in BandPoint from, in BandPoint to) {
        float before = Vector3.Distance(from.Place, Place);
        float after = Vector3.Distance(Place, to.Place);
        if (before + after == 0) return true;
        float share = before / (before + after);
        return Vector3.DistanceSquared(Vector3.Lerp(from.Place, to.Place, share), Place) < MaxGap * MaxGap
            && MathF.Abs(float.Lerp(from.Width, to.Width, share) - Width) < MaxGap
            && IsNear(Color.Lerp(from.Color, to.Color, share), Color);
    }

    private static bool IsNear(Color a, Color b) =>
        MathF.Max(MathF.Max(MathF.Abs(a.R - b.R), MathF.Abs(a.G - b.G)), MathF.Max(MathF.Abs(a.B - b.B), MathF.Abs(a.A - b.A))) < MaxColorGap;
}
