using System.Runtime.InteropServices;
using Lanternwood.Server;

// From the repository's root: dotnet run --project tools/Server [STATE_FOLDER [PORT]]
const int DefaultPort = 5870;
string state = args.ElementAtOrDefault(0) ?? Path.Combine(AppContext.BaseDirectory, "state");
int port = int.TryParse(args.ElementAtOrDefault(1), out int asked) ? asked : DefaultPort;
using var server = new TestServer(new ServiceContext(state, Path.GetFullPath("resources/services"), static () => DateTimeOffset.Now), port);
// The web host catches these signals and would leave the program running.
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, static _ => Environment.Exit(0));
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, static _ => Environment.Exit(0));

Console.WriteLine(server.Settings);
Console.Error.WriteLine("Save the lines above as services.ini in the game's data folder. An empty line ends the server.");
Console.Error.WriteLine($"To switch a fault, type its name and perhaps a piece of a path: {string.Join(' ', Enum.GetNames<Fault>())}");
while (Console.ReadLine() is { } line) {
    if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, .. var rest]) return;
    if (!Enum.TryParse(name, ignoreCase: true, out Fault fault)) {
        Console.Error.WriteLine($"there is no fault '{name}'");
        continue;
    }
    server.Fault = fault;
    server.FaultyPath = rest.FirstOrDefault() ?? "";
    server.DropConnections();
}
// Without a terminal it serves until it is killed.
Thread.Sleep(Timeout.Infinite);
