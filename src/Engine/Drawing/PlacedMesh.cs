namespace Lanternwood.Engine;

/// <summary>A mesh as it is to be drawn in one frame.</summary>
internal readonly record struct PlacedMesh(Mesh Mesh, Material Material, Matrix4x4 Place, bool CastsShadow, bool Outlined, bool Unshadowed = false) {
    public const float LongestShadow = 3;

    public Instance Instance => new(Place, Material, Unshadowed);

    /// <summary>Its highest point in the world.</summary>
    public float Top =>
        Vector3.Transform((Mesh.Min + Mesh.Max) / 2, Place).Y
            + Vector3.Dot((Mesh.Max - Mesh.Min) / 2, Vector3.Abs(new(Place.M12, Place.M22, Place.M32)));

    /// <summary>The middle and half the size of the box around it, as a view shows it.</summary>
    public (Vector2 Middle, Vector2 Half) BoxIn(in Matrix4x4 viewProjection) {
        var toPicture = Place * viewProjection;
        var middle = Vector3.Transform((Mesh.Min + Mesh.Max) / 2, toPicture);
        var half = (Mesh.Max - Mesh.Min) / 2;
        float across = Vector3.Dot(half, Vector3.Abs(new(toPicture.M11, toPicture.M21, toPicture.M31)));
        float up = Vector3.Dot(half, Vector3.Abs(new(toPicture.M12, toPicture.M22, toPicture.M32)));
        return (new(middle.X, middle.Y), new(across, up));
    }

    /// <summary>From where to where it is seen with its shadow, from -1 (the lower edge) to 1.</summary>
    public (float Low, float High) HeightIn(in Matrix4x4 viewProjection) {
        var (middle, half) = BoxIn(viewProjection);
        float reach = half.Y + LongestShadow * new Vector3(viewProjection.M12, viewProjection.M22, viewProjection.M32).Length();
        return (middle.Y - reach, middle.Y + reach);
    }
}
