namespace Lanternwood.Engine;

/// <summary>A signed distance field: shapes joined by a smooth minimum. Separate lumps meet with a sharp edge.</summary>
internal sealed class Lump {
    private const int MostCells = 200;

    public readonly Shape[] Shapes;
    public readonly Vector3 Min, Max;
    /// <summary>Edge of the mesh's cells: as coarse as looks round.</summary>
    public readonly float Cell;

    public Lump(IEnumerable<Shape> shapes, float fineness) {
        Shapes = [.. shapes];
        Min = new(float.MaxValue);
        Max = new(float.MinValue);
        float radius = float.MaxValue;
        foreach (var shape in Shapes) {
            radius = MathF.Min(radius, shape.Use == ShapeUse.Add ? shape.CurvatureRadius : shape.CurvatureRadius * 0.7f);
            if (shape.Use != ShapeUse.Add) continue;
            var (min, max) = shape.Box();
            var swell = new Vector3(shape.Melt * 0.25f);
            Min = Vector3.Min(Min, min - swell);
            Max = Vector3.Max(Max, max + swell);
        }
        float span = MathF.Max(Max.X - Min.X, MathF.Max(Max.Y - Min.Y, Max.Z - Min.Z));
        Cell = MathF.Max(span / MostCells, Math.Clamp(MathF.Min(MathF.Sqrt(0.05f * radius), 0.85f * radius), 0.018f, 0.12f) / fineness);
    }

    public float Distance(Vector3 point) {
        float d = float.MaxValue;
        foreach (ref readonly var shape in Shapes.AsSpan()) {
            if (shape.Use == ShapeUse.Paint) continue;
            float e = shape.Distance(point);
            float k = shape.Melt;
            if (shape.Use == ShapeUse.Cut) {
                float h = k > 0 ? MathF.Max(k - MathF.Abs(d + e), 0) / k : 0;
                d = MathF.Max(d, -e) + h * h * k * 0.25f;
            }
            else {
                float h = k > 0 ? MathF.Max(k - MathF.Abs(d - e), 0) / k : 0;
                d = MathF.Min(d, e) - h * h * k * 0.25f;
            }
        }
        return d;
    }

    /// <summary>At most the distance to the clay; 0 inside the box around it.</summary>
    public float DistanceToBox(Vector3 point) => Vector3.Max(Vector3.Max(Min - point, point - Max), Vector3.Zero).Length();

    public Vector3 ColorAt(Vector3 point) {
        float d = float.MaxValue;
        var color = Vector3.One;
        foreach (ref readonly var shape in Shapes.AsSpan()) {
            if (shape.Use == ShapeUse.Cut) continue;
            float e = shape.Distance(point);
            // Colours never meet more sharply than the mesh can show.
            float soft = MathF.Max(shape.Melt * 0.5f, Cell * 0.6f);
            if (shape.Use == ShapeUse.Paint) color = Vector3.Lerp(color, shape.ColorAt(point), Math.Clamp(0.5f - e / soft, 0, 1));
            else {
                color = d == float.MaxValue
                    ? shape.ColorAt(point)
                    : Vector3.Lerp(color, shape.ColorAt(point), Math.Clamp(0.5f + 0.5f * (d - e) / soft, 0, 1));
                d = MathF.Min(d, e);
            }
        }
        return color;
    }

    public bool Reaches(Lump other, float within) => Vector3.Max(Vector3.Max(Min - other.Max, other.Min - Max), Vector3.Zero).Length() < within;
}
