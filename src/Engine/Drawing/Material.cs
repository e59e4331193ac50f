namespace Lanternwood.Engine;

/// <summary>How a surface is drawn. Compared by identity: shared by all who name it until one asks for its own copy.</summary>
public sealed class Material {
    private readonly Dictionary<string, float> numbers = [];
    private readonly Dictionary<string, Color> colors = [];

    /// <summary>Named parameters that hold for every material without its own.</summary>
    public static Material Global { get; } = new();

    public string Name { get; set; } = "";
    /// <summary>
    /// "clay", or "glow", which shines by itself. Floors and flat shadows have kinds of their own; a mesh of any other is not drawn.
    /// Those of widgets stand at <see cref="Graphic.Material"/>.
    /// </summary>
    public string Kind { get; set; } = "clay";
    public Color Color { get; set; } = Color.White;
    /// <summary>Mixed over the surface by its alpha: hit flashes, frost, poison.</summary>
    public Color Tint { get; set; } = Color.Clear;
    /// <summary>How much of its light is its own, 0 to 1.</summary>
    public float Glow { get; set; }
    /// <summary>It is seen faintly through what stands just in front of it.</summary>
    public bool ShowsThrough { get; set; }
    public Picture? Picture { get; set; }
    public Vector2 Offset { get; set; }
    public Vector2 Tiling { get; set; } = Vector2.One;

    public float this[string name] {
        get => numbers.TryGetValue(name, out float own) ? own : this == Global ? 0 : Global[name];
        set => numbers[name] = value;
    }
    public Color GetColor(string name) => colors.TryGetValue(name, out var own) || this == Global ? own : Global.GetColor(name);
    public void SetColor(string name, Color color) => colors[name] = color;

    public void SetVector(string name, Vector4 vector) => colors[name] = new(vector.X, vector.Y, vector.Z, vector.W);

    public void SetMatrix(string name, in Matrix4x4 matrix) {
        Matrices ??= [];
        Matrices[name] = matrix;
    }

    internal Dictionary<string, Matrix4x4>? Matrices { get; private set; }
    internal Dictionary<string, float> Numbers => numbers;
    internal Dictionary<string, Color> Colors => colors;

    /// <summary>In content: a colour mixed over the surface by its alpha, behind the name of a shader if it is not clay ("glow #FF8A2E").</summary>
    public static Material Parse(string text) {
        string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new() { Kind = parts.Length > 1 ? parts[0] : "clay", Tint = Color.Parse(parts[^1]) };
    }

    public Material Copy() {
        var copy = new Material {
            Name = Name,
            Kind = Kind,
            Color = Color,
            Tint = Tint,
            Glow = Glow,
            Picture = Picture,
            Offset = Offset,
            Tiling = Tiling,
        };
        foreach (var (name, number) in numbers) copy.numbers[name] = number;
        foreach (var (name, color) in colors) copy.colors[name] = color;
        return copy;
    }
}
