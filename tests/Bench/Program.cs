using System.Diagnostics;
using Lanternwood.Bench;
using Lanternwood.Game;

// All benches, or those named: dotnet run -c Release --project tests/Bench -- Animators
var assembly = typeof(IBench).Assembly;
var known = assembly.GetTypes().Where(static type => type.IsClass && type.IsAssignableTo(typeof(IBench))).OrderBy(static type => type.Name).ToList();
var benches = known.FindAll(type => args.Length == 0 || args.Contains(type.Name, StringComparer.OrdinalIgnoreCase));
if (benches.Count == 0) {
    Console.Error.WriteLine($"there is no '{string.Join(' ', args)}'; there are: {string.Join(", ", known.Select(static type => type.Name))}");
    Environment.ExitCode = 1;
    return;
}
if (benches is [var only]) {
    Startup.Reset();
    ((IBench)Activator.CreateInstance(only)!).Run();
    return;
}
var options = args.Where(word => !benches.Exists(bench => bench.Name.Equals(word, StringComparison.OrdinalIgnoreCase))).ToList();
List<string> broken = [];
// A process each: a second window in one process draws no ground, and seems three times as fast.
foreach (var bench in benches) {
    // A whole campaign takes minutes, so among all benches it plays one day.
    string[] days = args.Length == 0 && bench == typeof(Campaign) ? ["1"] : [];
    using var process = Process.Start("dotnet", [assembly.Location, bench.Name, .. days, .. options]);
    process.WaitForExit();
    if (process.ExitCode != 0) broken.Add(bench.Name);
}
if (broken.Count > 0) {
    Console.Error.WriteLine($"ended with an error: {string.Join(", ", broken)}");
    Environment.ExitCode = 1;
}
