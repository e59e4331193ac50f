namespace Lanternwood.Game;

/// <summary>Starts the services that run inside the program: their message handler, and their settings in the form of services.ini.</summary>
public delegate (HttpMessageHandler Handler, string Settings) OpenServices(string dataFolder, string resourcesFolder, Func<DateTimeOffset> clock);
