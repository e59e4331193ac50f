using System.Net.Sockets;
using System.Runtime.InteropServices;
using Lanternwood.Server;

const string DefaultPort = "5870", Offers = "resources/services";
string state = args.ElementAtOrDefault(0) ?? Path.Combine(AppContext.BaseDirectory, "state");
if (state.StartsWith('-') || args.Length > 2 || !ushort.TryParse(args.ElementAtOrDefault(1) ?? DefaultPort, out ushort port) || !Directory.Exists(Offers)) {
    Console.Error.WriteLine("From the repository's root: dotnet run --project tools/Server [STATE_FOLDER [PORT]]");
    return 2;
}
using var server = Open();
if (server is null) return 1;
// The web host catches these signals and would leave the program running.
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, static _ => Environment.Exit(0));
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, static _ => Environment.Exit(0));

Console.WriteLine(server.Settings);
Console.Error.WriteLine("Save the lines above as services.ini in the game's data folder. An empty line ends the server.");
Console.Error.WriteLine($"To switch a fault, type its name and perhaps a piece of a path: {string.Join(' ', Enum.GetNames<Fault>())}");
while (Console.ReadLine() is { } line) {
    if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, .. var rest]) return 0;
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
return 0;

TestServer? Open() {
    try { return new(new ServiceContext(state, Path.GetFullPath(Offers), static () => DateTimeOffset.Now), port); }
    catch (Exception error) when (error is IOException or SocketException) {
        // Another program has the port, or only an administrator may take it.
        Console.Error.WriteLine(error.Message);
        return null;
    }
}
