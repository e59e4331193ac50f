using System.Globalization;
using System.Text.RegularExpressions;
using Lanternwood.Engine;
using Lanternwood.Gallery;

const string Usage = """
    Gallery                     a window: right and left arrow go from exhibit to exhibit
    Gallery NAME                a window with one exhibit
    Gallery NAME FILE           a picture of it, .png or .jpg, without a window
    Gallery NAME,NAME FILE      several exhibits side by side on one picture
    Gallery NAME FILE 8 .05     eight moments side by side, 0.05 s apart
    Gallery all FOLDER          a picture of every exhibit
    Gallery panels:Hub FOLDER   a picture of every exhibit whose name holds this regular expression
    --quality NAME before all   lowest, low, middle or high
    """;
if (args.FirstOrDefault() == "--quality") {
    string level = args.ElementAtOrDefault(1) ?? "";
    if (Array.Find(Quality.Levels, quality => quality.Name == level) is not { } quality) {
        Console.Error.WriteLine($"there is no quality '{level}'; there are: {string.Join(", ", Quality.Levels.Select(static quality => quality.Name))}");
        return 1;
    }
    Renderer.Quality = quality;
    args = args[2..];
}
int moments = 1;
float every = 0;
bool isStrip = args.Length == 4 && int.TryParse(args[2], out moments) && moments > 0 && float.TryParse(args[3], CultureInfo.InvariantCulture, out every);
if (args.Length > 2 && !isStrip) {
    Console.Error.WriteLine(Usage);
    return 2;
}
var names = Halls.Names();
string wanted = args.FirstOrDefault() ?? names[0];
bool isFolder = args.Length is 2 or 4 && Path.GetExtension(args[1]) is not (".png" or ".jpg");
string[] chosen = isFolder ? [.. names.Where(name => wanted == "all" || Regex.IsMatch(name, wanted))] : args.Length > 1 ? wanted.Split(',') : [wanted];
if (chosen.Length == 0 || !Array.TrueForAll(chosen, Halls.Has)) {
    var known = names.ToLookup(static name => name.Split(':')[0]);
    string kind = wanted.Split(':')[0].ToLowerInvariant();
    Console.Error.WriteLine($"there is no '{wanted}'; there are: {string.Join(", ", known.Contains(kind) ? known[kind] : known.Select(static group => group.Key))}");
    return 1;
}
if (args.Length is 2 or 4) {
    Window.Open("Gallery", 360, 640, hidden: true);
    if (!isFolder) Strip.Take(args[1], chosen, moments, every);
    else foreach (string name in chosen) Strip.Take(Path.Combine(args[1], name.Replace(':', '-').Replace('/', '-') + ".png"), [name], moments, every);
    Window.Close();
}
else {
    Window.Open("Gallery");
    Halls.Enter(wanted);
    Window.Run(() => {
        int step = Input.WentDown(Key.Right) ? 1 : Input.WentDown(Key.Left) ? -1 : 0;
        if (step != 0) Halls.Enter(wanted = names[(names.IndexOf(wanted) + step + names.Count) % names.Count]);
    });
}
Halls.Leave();
return 0;
