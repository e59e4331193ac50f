namespace Lanternwood.Engine;

/// <summary>Something without body that is drawn after all meshes: by sorting layer, then order number, then from far to near.</summary>
public abstract class FlatView : Component {
    /// <summary>Later ones lie on top.</summary>
    public static readonly List<string> Layers = ["Default", "Linear"];

    private int layer;

    [Authored]
    public string SortingLayer {
        get => Layers[layer];
        set => layer = Math.Max(Layers.IndexOf(value), 0);
    }
    [Authored] public int SortingOrder;
    /// <summary>It fades where hundreds of things fly.</summary>
    [Authored] public bool Ornament;

    internal long Rank => (long)layer << 32 | (uint)(SortingOrder ^ int.MinValue);

    /// <param name="shift">From where the node is to where it is seen, between two steps.</param>
    internal abstract void Draw(FlatBatch batch, Vector3 shift);
}
