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
    [Hidden] public Dictionary<string, List<PitfallInfo>> pitfallInfos = [];

    /// <summary>A table that breaks off keeps the rooms read before.</summary>
    public void LoadPitfallTable() {
        const string Path = "table/table_trap";
        if (DataCoder.GetJsonFromAssetsResources(Path) is not JsonObject floors) return;
        try {
            foreach (var (_, floor) in floors) {
                var traps = new List<PitfallInfo>();
                foreach (var (_, trap) in floor!["infos"]!.AsObject()) traps.Add(Read(trap!));
                pitfallInfos.Add(Json.Plain(floor["floorId"]!), traps);
            }
        }
        catch (Exception error) { Log.Exception(error, Path); }

        static PitfallInfo Read(JsonNode trap) {
            return new() {
                id = int.Parse(Cell("id"), CultureInfo.InvariantCulture),
                prbName = Cell("prbName"),
                // A trap stands on the floor, upright.
                pos = new(Number("posX"), 0, Number("posY")),
                rotate = new(Number("rotateX"), Number("rotateY"), 0),
                active = bool.Parse(Cell("active")),
            };

            string Cell(string name) => Json.Plain(trap[name] ?? throw new FormatException($"a trap lacks '{name}'"));
            float Number(string name) => float.Parse(Cell(name), CultureInfo.InvariantCulture);
        }
    }
}
