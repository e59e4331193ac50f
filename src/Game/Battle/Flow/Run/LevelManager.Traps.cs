using System.Globalization;
using System.Text.Json.Nodes;

namespace Lanternwood.Game;

partial class LevelManager {
    /// <summary>A trap of a room, as the table has it.</summary>
    public sealed class PitfallInfo {
        public int id;
        /// <summary>Names the template below "Obstacle/".</summary>
        public string prbName = "";
        public Vector3 pos, rotate;
        public bool active;
    }

    /// <summary>The traps of each room map, by its number.</summary>
    public Dictionary<string, List<PitfallInfo>> pitfallInfos = [];

    /// <summary>A table that breaks off keeps the rooms read before.</summary>
    public void LoadPitfallTable() {
        const string Path = "table/table_trap";
        if (DataCoder.GetJsonFromAssetsResources(Path) is not JsonObject floors) return;
        string place = "";
        try {
            foreach (var (name, floor) in floors) {
                place = name;
                var traps = new List<PitfallInfo>();
                foreach (var (_, trap) in Part(floor, "infos").AsObject()) traps.Add(Read(trap));
                pitfallInfos.Add(Json.Plain(Part(floor, "floorId")), traps);
            }
        }
        catch (Exception error) when (error is FormatException or InvalidOperationException or ArgumentException or OverflowException) {
            Resources.ReportError(Path + ".json", 0, $"the table ends at '{place}': {error.Message}");
        }

        static JsonNode Part(JsonNode? whole, string name) => (whole as JsonObject)?[name] ?? throw new FormatException($"it lacks '{name}'");

        static PitfallInfo Read(JsonNode? trap) {
            return new() {
                id = int.Parse(Cell("id"), CultureInfo.InvariantCulture),
                prbName = Cell("prbName"),
                // A trap stands on the floor, upright.
                pos = new(Number("posX"), 0, Number("posY")),
                rotate = new(Number("rotateX"), Number("rotateY"), 0),
                active = bool.Parse(Cell("active")),
            };

            string Cell(string name) => Json.Plain(Part(trap, name));
            float Number(string name) => float.Parse(Cell(name), CultureInfo.InvariantCulture);
        }
    }
}
