using Lanternwood.Bench;

// dotnet run -c Release --project tests/Bench [NAME ...]      figures for people: nothing here passes or fails
(string Name, Action Run)[] benches = [
    ("physics", PhysicsBench.Run),
];

foreach (var (name, run) in benches) if (args.Length == 0 || args.Contains(name)) run();
return 0;
