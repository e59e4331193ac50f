namespace Lanternwood.Engine;

/// <summary>How a surface is drawn. Compared by identity: shared by all who name it until one asks for its own copy.</summary>
public sealed class Material {
    private readonly Dictionary<string, float> numbers = [];
    private readonly Dictionary<string, Color> colors = [];

    public string Name { get; set; } = "";
    /// <summary>Which of the renderer's shaders draws it: "clay", "ground", "glow", "water" …</summary>
    public string Kind { get; set; } = "clay";
    public Color Color { get; set; } = Color.White;
    /// <summary>Mixed over the surface by its alpha: hit flashes, frost, poison.</summary>
    public Color Tint { get; set; } = Color.Clear;
    public Picture? Picture { get; set; }
    public Vector2 Offset { get; set; }
    public Vector2 Tiling { get; set; } = Vector2.One;

    public float this[string name] { get => numbers.GetValueOrDefault(name); set => numbers[name] = value; }
    public Color GetColor(string name) => colors.GetValueOrDefault(name);
    public void SetColor(string name, Color color) => colors[name] = color;

    public Material Copy() {
        var copy = new Material { Name = Name, Kind = Kind, Color = Color, Tint = Tint, Picture = Picture, Offset = Offset, Tiling = Tiling };
        foreach (var (name, number) in numbers) copy.numbers[name] = number;
        foreach (var (name, color) in colors) copy.colors[name] = color;
        return copy;
    }
}
