namespace Lanternwood.Engine;

/// <summary>The flat floor of a room, centred on its node.</summary>
public sealed class Ground : MeshView {
    public Vector2 Size = new(60, 100);
    /// <summary>Of the tiled floor; wild ground lies beside it.</summary>
    public float HalfWidth = 11;

    protected internal override void OnCreated() {
        CastsShadow = Outlined = false;
        if (Material.Kind == "clay") Material = Meadow(HalfWidth);
        Mesh = Flat(Size);
    }

    private static Material Meadow(float halfWidth) {
        var material = new Material { Kind = "ground" };
        material.SetColor("light", Color.Parse("#76A552"));
        material.SetColor("dark", Color.Parse("#699849"));
        material.SetColor("edge", Color.Parse("#456B3A"));
        material.SetColor("petal", Color.Parse("#F2A0B4"));
        material["halfWidth"] = halfWidth;
        material["tufts"] = 0.3f;
        material["flowers"] = 0.035f;
        material["pebbles"] = 0.03f;
        return material;
    }

    private static Mesh Flat(Vector2 size) {
        Vector3 half = new(size.X / 2, 0, size.Y / 2);
        return new Mesh {
            Positions = [new(-half.X, 0, -half.Z), new(-half.X, 0, half.Z), new(half.X, 0, half.Z), new(half.X, 0, -half.Z)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            Colors = [uint.MaxValue, uint.MaxValue, uint.MaxValue, uint.MaxValue],
            Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Indices = [0, 1, 2, 0, 2, 3],
            Min = -half,
            Max = half,
        };
    }
}
