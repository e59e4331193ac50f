using System.Runtime.Intrinsics;

namespace Lanternwood.Engine;

/// <summary>
/// The broad phase of one layer: bounding rectangles as a structure of arrays, compared eight at a time (SIMD). A few hundred
/// things in a room are searched faster so than by any tree, and nothing needs to be rebuilt when they all move.
/// </summary>
internal sealed class LayerList {
    private const int Lanes = 8;
    // Solid contacts last up to a small gap, so what is that near must be found too.
    private const float Margin = 0.06f;

    private Collider[] items = new Collider[Lanes];
    private float[] lowX = Empty(Lanes), lowZ = Empty(Lanes), highX = Empty(Lanes), highZ = Empty(Lanes);

    public int Count { get; private set; }
    public Collider this[int index] => items[index];

    public void Add(Collider collider) {
        if (Count == items.Length) {
            int size = Count * 2;
            Array.Resize(ref items, size);
            Grow(ref lowX, size);
            Grow(ref lowZ, size);
            Grow(ref highX, size);
            Grow(ref highZ, size);
        }
        collider.ListIndex = Count;
        items[Count++] = collider;
        Update(collider);
    }

    public void Remove(Collider collider) {
        int index = collider.ListIndex;
        Count--;
        int last = Count;
        var moved = items[last];
        items[index] = moved;
        moved.ListIndex = index;
        (lowX[index], lowZ[index], highX[index], highZ[index]) = (lowX[last], lowZ[last], highX[last], highZ[last]);
        items[last] = null!;
        lowX[last] = float.PositiveInfinity;
    }

    /// <summary>Takes over every pose that changed since the last time.</summary>
    public void Refresh() {
        for (int i = 0; i < Count; i++) {
            if (items[i].BoundsStale) Update(items[i]);
        }
    }

    /// <summary>Sets its rectangle to cover its whole sweep of this step.</summary>
    public void Update(Collider collider) {
        ref readonly var outline = ref collider.Outline;
        var reach = new Vector2(outline.Reach(Vector2.UnitX) + Margin, outline.Reach(Vector2.UnitY) + Margin);
        var start = outline.Center - collider.Displacement;
        Vector2 low = Vector2.Min(start, outline.Center) - reach;
        Vector2 high = Vector2.Max(start, outline.Center) + reach;
        int i = collider.ListIndex;
        (lowX[i], lowZ[i], highX[i], highZ[i]) = (low.X, low.Y, high.X, high.Y);
        collider.BoundsStale = false;
    }

    public Area AreaOf(Collider collider) {
        int i = collider.ListIndex;
        return new(new(lowX[i], lowZ[i]), new(highX[i], highZ[i]));
    }

    /// <summary>Adds all whose area meets another.</summary>
    public void Find(in Area area, List<Collider> found) {
        Vector256<float> left = Vector256.Create(area.Low.X);
        Vector256<float> right = Vector256.Create(area.High.X);
        Vector256<float> near = Vector256.Create(area.Low.Y);
        Vector256<float> far = Vector256.Create(area.High.Y);
        for (int i = 0; i < Count; i += Lanes) {
            var meets = Vector256.LessThanOrEqual(Vector256.Create(lowX, i), right) & Vector256.GreaterThanOrEqual(Vector256.Create(highX, i), left) &
                Vector256.LessThanOrEqual(Vector256.Create(lowZ, i), far) & Vector256.GreaterThanOrEqual(Vector256.Create(highZ, i), near);
            for (uint bits = meets.ExtractMostSignificantBits(); bits != 0; bits &= bits - 1)
                found.Add(items[i + BitOperations.TrailingZeroCount(bits)]);
        }
    }

    private static float[] Empty(int size) {
        float[] side = new float[size];
        Array.Fill(side, float.PositiveInfinity);
        return side;
    }

    private static void Grow(ref float[] side, int size) {
        float[] grown = Empty(size);
        side.CopyTo(grown, 0);
        side = grown;
    }
}
