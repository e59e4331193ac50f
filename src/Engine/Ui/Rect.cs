namespace Lanternwood.Engine;

/// <summary>
/// A widget's rectangle: anchored between two shares of its parent's, sized by them and <see cref="SizeDelta"/>.
/// Its node's origin is the pivot.
/// </summary>
public sealed class Rect {
    private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta = new(100);

    internal Node Node = null!;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    /// <summary>The pivot, seen from its place among the anchors.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }
    /// <summary>Size beyond the anchors' own distance.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    private Vector2 ParentSize => Node.Parent?.Rect?.Size ?? Vector2.Zero;
    private Vector2 ParentPivot => Node.Parent?.Rect?.Pivot ?? new Vector2(0.5f);
    /// <summary>Anchors in one point need not ask all the parents for their sizes.</summary>
    private Vector2 AnchorSpan => anchorMin == anchorMax ? Vector2.Zero : (anchorMax - anchorMin) * ParentSize;

    public Vector2 Size {
        get => AnchorSpan + sizeDelta;
        set => SizeDelta = value - AnchorSpan;
    }

    /// <summary>Lower left corner from the lower anchor.</summary>
    public Vector2 OffsetMin {
        get => anchoredPosition - sizeDelta * pivot;
        set {
            var shift = value - OffsetMin;
            SizeDelta -= shift;
            AnchoredPosition += shift * (Vector2.One - pivot);
        }
    }
    /// <summary>Upper right corner from the upper anchor.</summary>
    public Vector2 OffsetMax {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set {
            var shift = value - OffsetMax;
            SizeDelta += shift;
            AnchoredPosition += shift * pivot;
        }
    }

    /// <summary>Lower left corner in the node's own space.</summary>
    public Vector2 Min => -pivot * Size;
    public Vector2 Max => (Vector2.One - pivot) * Size;

    /// <summary>World corners: bottom left, top left, top right, bottom right.</summary>
    public void Corners(Span<Vector3> corners) {
        Vector2 min = Min;
        Vector2 max = Max;
        corners[0] = Node.ToWorld(new(min.X, min.Y, 0));
        corners[1] = Node.ToWorld(new(min.X, max.Y, 0));
        corners[2] = Node.ToWorld(new(max.X, max.Y, 0));
        corners[3] = Node.ToWorld(new(max.X, min.Y, 0));
    }

    public bool Contains(Vector3 worldPoint) {
        var p = Node.ToLocal(worldPoint);
        Vector2 min = Min;
        Vector2 max = Max;
        return p.X >= min.X && p.X <= max.X && p.Y >= min.Y && p.Y <= max.Y;
    }

    internal Vector3 LocalPosition {
        get => new(AnchorPoint + anchoredPosition, Node.LocalZ);
        set {
            anchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
            Node.LocalZ = value.Z;
        }
    }

    private Vector2 AnchorPoint => (anchorMin + (anchorMax - anchorMin) * pivot - ParentPivot) * ParentSize;

    private void Set(ref Vector2 field, Vector2 value) {
        if (field == value) return;
        field = value;
        Node?.MarkMoved();
    }

    internal Rect Copy() =>
        new() { anchorMin = anchorMin, anchorMax = anchorMax, pivot = pivot, anchoredPosition = anchoredPosition, sizeDelta = sizeDelta };
}
