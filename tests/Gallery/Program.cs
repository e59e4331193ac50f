using System.Text.RegularExpressions;
using Lanternwood.Engine;
using Lanternwood.Gallery;

// Gallery                     a window: right and left arrow go from exhibit to exhibit
// Gallery NAME                a window with one exhibit
// Gallery NAME FILE.png       a picture of it, without a window
// Gallery all FOLDER          a picture of every exhibit
// Gallery panels:Hub FOLDER   a picture of every exhibit whose name holds this regular expression
// Gallery NAME FILE.png 8 .05 eight pictures of it side by side, 0.05 s apart
// --quality NAME before all   lowest, low, middle or high
if (args.FirstOrDefault() == "--quality") {
    Renderer.Quality = Quality.Levels.First(q => q.Name == args[1]);
    args = args[2..];
}
var names = Halls.Names();
string wanted = args.FirstOrDefault() ?? names[0];
if (args.Length is 2 or 4) {
    Window.Open("Gallery", 360, 640, hidden: true);
    bool isOne = args[1].EndsWith(".png", StringComparison.OrdinalIgnoreCase);
    foreach (string name in isOne ? [wanted] : names.Where(name => wanted == "all" || Regex.IsMatch(name, wanted))) {
        if (!Halls.Enter(name)) return 1;
        Halls.Finish();
        Loop.Run(Halls.Current.Moment);
        string file = isOne ? args[1] : Path.Combine(args[1], name.Replace(':', '-').Replace('/', '-') + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        if (args.Length == 4) Film.Take(file, args[2], args[3]);
        else Window.Save(file);
    }
    Window.Close();
    return 0;
}
Window.Open("Gallery");
if (!Halls.Enter(wanted)) return 1;
Window.Run(() => {
    int step = Input.WentDown(Key.Right) ? 1 : Input.WentDown(Key.Left) ? -1 : 0;
    if (step != 0) Halls.Enter(wanted = names[(names.IndexOf(wanted) + step + names.Count) % names.Count]);
});
return 0;
