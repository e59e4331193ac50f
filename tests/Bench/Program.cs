using Lanternwood.Bench;
using Lanternwood.Game;

// All benches, or those named: dotnet run -c Release --project tests/Bench -- Animators
foreach (var type in typeof(IBench).Assembly.GetTypes().Where(t => t.IsClass && t.IsAssignableTo(typeof(IBench))).OrderBy(t => t.Name)) {
    if (args.Length > 0 && !args.Contains(type.Name, StringComparer.OrdinalIgnoreCase)) continue;
    Startup.Reset();
    ((IBench)Activator.CreateInstance(type)!).Run();
}
