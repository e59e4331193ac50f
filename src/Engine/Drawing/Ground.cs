namespace Lanternwood.Engine;

/// <summary>
/// The flat floor of a room, centred on its node: a field of tiles between undergrowth, with a trodden path that leaves it at
/// both ends, and water where it is told to be.
/// </summary>
public sealed class Ground : MeshView {
    /// <summary>Rows of tiles that can be under water, and tiles of a row.</summary>
    public const int MostRows = 32, MostColumns = 20;
    private const int MostLanterns = 24;
    private const string Standing = "standing", Crowded = "crowded", Lantern = "lantern", Lanterns = "lanterns";

    /// <summary>Width and depth of a tile.</summary>
    private static readonly Vector2 tile = new(2, 2.34f);
    /// <summary>
    /// How far from the middle of its tile something darkens the floor, and how far a lantern lights it. The shader has the same numbers.
    /// </summary>
    private static readonly Vector2 shadeReach = new(1.7f, 1.85f), lightReach = new(5.6f);

    private static readonly Dictionary<Vector2, Mesh> meshes = [];

    private Vector2 ends = new(-1000, 1000);

    [Authored] public Vector2 Size = new(60, 100);
    [Authored] public GroundStyle Style;
    /// <summary>The two colours of the tiles.</summary>
    [Authored] public Color Light = Color.Parse("#76A552"), Dark = Color.Parse("#699849");
    /// <summary>The undergrowth around the field.</summary>
    [Authored] public Color Edge = Color.Parse("#456B3A");
    [Authored] public Color Petal = Color.Parse("#F2A0B4");
    [Authored] public Color Soil = Color.Parse("#A98458");
    /// <summary>Of what is paved.</summary>
    [Authored] public Color Stones = Color.Parse("#B9AFA6");
    /// <summary>What the light is multiplied by where the undergrowth begins.</summary>
    [Authored] public Color Dusk = Color.White;
    /// <summary>What the light is multiplied by in the shade at the field's rim, and where something stands.</summary>
    [Authored] public Color Shade = Color.Parse("#A0ACDC");
    /// <summary>Whether leaves throw that shade: 0 soft, 1 dappled.</summary>
    [Authored] public float Leaves;
    /// <summary>Of the light below lanterns; its alpha is how much it covers.</summary>
    [Authored] public Color Glow = Color.Parse("#FFA45A98");
    [Authored] public Color Shallow = Color.Parse("#5FC0C4"), Deep = Color.Parse("#2A7896");
    /// <summary>Share of places where something grows or lies.</summary>
    [Authored] public float Tufts = 0.3f, Flowers = 0.035f, Pebbles = 0.03f;
    /// <summary>How strongly the wind has rippled the ground, and how clearly it is cracked, 0 to 1: for sand and ice.</summary>
    [Authored] public float Ripples, Cracks;
    /// <summary>Of the field of tiles.</summary>
    [Authored] public float HalfWidth = 11;
    /// <summary>Where the field begins and ends, in the world.</summary>
    [Authored]
    public Vector2 Ends {
        get => ends;
        set {
            ends = value;
            Material["near"] = value.X;
            Material["far"] = value.Y;
        }
    }

    protected internal override void OnCreated() {
        CastsShadow = Outlined = false;
        Material = new Material { Kind = "ground" };
        Material.SetColor("light", Light);
        Material.SetColor("dark", Dark);
        Material.SetColor("edge", Edge);
        Material.SetColor("petal", Petal);
        Material.SetColor("soil", Soil);
        Material.SetColor("stones", Stones);
        Material.SetColor("dusk", Dusk);
        Material.SetColor("shade", Shade);
        Material.SetColor("glow", Glow);
        Material.SetColor("shallow", Shallow);
        Material.SetColor("deep", Deep);
        Material["style"] = (int)Style;
        Material["halfWidth"] = HalfWidth;
        (Material["width"], Material["length"]) = (Size.X, Size.Y);
        Ends = ends;
        Material["leaves"] = Leaves;
        Material["tufts"] = Tufts;
        Material["ripples"] = Ripples;
        Material["cracks"] = Cracks;
        Material["flowers"] = Flowers;
        Material["pebbles"] = Pebbles;
        Material["water"] = Material["paving"] = Material[Crowded] = Material[Lanterns] = Material["seed"] = 0;
        if (!meshes.ContainsKey(Size)) meshes[Size] = Flat(Size);
        Mesh = meshes[Size];
    }

    /// <summary>Puts tiles under water, by row and column from the near left corner of the field.</summary>
    public void Flood(bool[,] wet) => Material["water"] = Mark("wet", wet) ? 1 : 0;

    /// <summary>Lays flagstones on tiles, counted like those under water.</summary>
    public void Pave(bool[,] paved) => Material["paving"] = Mark("paved", paved) ? 1 : 0;

    /// <summary>Darkens the ground around tiles on which something stands.</summary>
    public void Occlude(bool[,] taken) => Material[Crowded] = Mark(Standing, taken) ? 1 : 0;

    /// <summary>Each number has a shade of its own at the field's rim.</summary>
    public void VaryShade(int seed) => Material["seed"] = seed;

    /// <summary>Lights the ground below lanterns.</summary>
    public void SetLanterns(List<Vector3> places) {
        int count = Math.Min(places.Count, MostLanterns);
        for (int i = 0; i < count; i++) Material.SetColor($"{Lantern}[{i}]", new(places[i].X, places[i].Z, 0));
        Material[Lanterns] = count;
    }

    /// <summary>Whether a parameter says where something stands or shines.</summary>
    internal static bool IsOfSpots(string parameter) =>
        parameter.StartsWith(Standing, StringComparison.Ordinal) || parameter.StartsWith(Lantern, StringComparison.Ordinal) || parameter == Crowded;

    /// <summary>The parts of the floor that are darker or lighter because something stands or shines there.</summary>
    internal static List<Area> SpotsOf(Material ground) {
        List<Area> spots = [];
        for (int row = 0; row < MostRows; row++) {
            int bits = (int)ground[$"{Standing}[{row}]"];
            for (int column = 0; column < MostColumns; column++) {
                if ((bits >> column & 1) == 1) Add(new Vector2(column + 0.5f, row) * tile - new Vector2(ground["halfWidth"], 0), shadeReach);
            }
        }
        for (int i = 0; i < ground[Lanterns]; i++) {
            var place = ground.GetColor($"{Lantern}[{i}]");
            Add(new(place.R, place.G), lightReach);
        }
        return spots;

        void Add(Vector2 middle, Vector2 reach) => spots.Add(new(middle - reach, middle + reach));
    }

    /// <summary>A row's tiles are the bits of one number: the shader finds the shores and the stones by itself.</summary>
    private bool Mark(string name, bool[,] tiles) {
        bool any = false;
        for (int row = 0; row < MostRows; row++) {
            int bits = 0;
            for (int column = 0; row < tiles.GetLength(0) && column < Math.Min(tiles.GetLength(1), MostColumns); column++) {
                if (tiles[row, column]) bits |= 1 << column;
            }
            Material[$"{name}[{row}]"] = bits;
            any |= bits != 0;
        }
        return any;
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
