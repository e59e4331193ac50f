using System.Net;
using System.Text.Json.Nodes;
using Lanternwood.Services;

namespace Lanternwood.Bot;

/// <summary>The monkey's device, channel and services. The game learns the time as it does for a player: by asking the services.</summary>
internal sealed class OutsideWorld : IDisposable {
    private const float SlowestAnswerSeconds = 6;

    private readonly string folder;
    private readonly MonkeyProfile profile;
    private readonly Rng dice;
    private readonly (Func<DateTimeOffset> Clock, Action<string> Shell, string Locale) device = (Device.Clock, Device.Shell, Device.Locale);
    private readonly PriorityQueue<Action, float> lateWork = new();
    private Outage outage;
    private int starts;

    public OutsideWorld(string dataFolder, MonkeyProfile profile, Rng dice) {
        folder = dataFolder;
        this.profile = profile;
        this.dice = dice;
        Now = new DateTimeOffset(2025, 1, 1, 12, 0, 0, TimeSpan.FromHours(dice.Through(-11, 13))).AddDays(dice.Below(0, 365));
        Device.Clock = () => Now;
        // The player leaves for the update that the game has fetched.
        Device.Shell = static _ => Loop.Quit();
        Device.Locale = dice.Chance(0.5f) ? "en-US" : "zh-CN";
        if (profile.IsUpdateOffered) new ReleaseStore(new(Path.Combine(folder, "services"), offersFolder: "", Device.Clock)).PublishApp("99.0.0", new byte[1000], "News");
    }

    public DateTimeOffset Now { get; set; }

    public void StartGame() {
        var age = profile.Ages[starts++ % profile.Ages.Length];
        File.WriteAllText(Path.Combine(folder, ServiceSettings.FileName), $"[Channel]\nAge={(int)age}\n");
        Background.IsAwaited = true;
        Log.ErrorsOnly = true;
        if (!Startup.Init(folder, (ulong)dice.Below(1, int.MaxValue), builtInServices: OpenServices)) throw new IOException($"the game does not start in {folder}");
        Device.Online = () => outage != Outage.Offline;
        Set(outage);
    }

    /// <summary>
    /// Between two games: the save and a second one, empty at first, change places. So the cloud gets ahead of the save, as when
    /// the player has played on another machine.
    /// </summary>
    public void SwapSaveWithCopy() {
        string save = Path.Combine(folder, DataCoder.FolderName), copy = save + ".copy", spare = save + ".spare";
        Directory.CreateDirectory(copy);
        Directory.Move(save, spare);
        Directory.Move(copy, save);
        Directory.Move(spare, copy);
    }

    public Outage Fail() {
        // Late answers meet the most different states of the game.
        Set(dice.Chance(0.3f) ? Outage.Slow : (Outage)dice.Below(1, Enum.GetValues<Outage>().Length));
        return outage;
    }

    public void Recover() => Set(Outage.None);

    /// <summary>Before each frame.</summary>
    public void Advance(float seconds) {
        Now += TimeSpan.FromSeconds(seconds);
        while (lateWork.TryPeek(out _, out float due) && due <= Time.Real) lateWork.Dequeue()();
    }

    /// <summary>Before the game ends: requests that are on their way still arrive.</summary>
    public void FinishLateWork() {
        Background.Postpone = null;
        while (lateWork.TryDequeue(out var work, out _)) work();
    }

    private void Set(Outage kind) {
        outage = kind;
        DesktopChannel.HasAds = kind is not (Outage.NoAds or Outage.Offline);
        Background.Postpone = kind == Outage.Slow ? work => lateWork.Enqueue(work, Time.Real + dice.Range(0, SlowestAnswerSeconds)) : null;
    }

    private (HttpMessageHandler, string) OpenServices(string data, string resources, Func<DateTimeOffset> clock) {
        var (handler, settings) = BuiltInServices.Open(data, profile.RemoteKeys.Count == 0 ? resources : WithRemoteKeys(resources), clock);
        return (new FaultyHandler(handler, () => outage), settings);
    }

    /// <summary>A folder with the services' offers, in which the profile's remote keys are set.</summary>
    private string WithRemoteKeys(string resources) {
        var offers = Directory.CreateDirectory(Path.Combine(folder, "offers", "services"));
        foreach (string file in Directory.GetFiles(Path.Combine(resources, "services"))) {
            File.Copy(file, Path.Combine(offers.FullName, Path.GetFileName(file)), overwrite: true);
        }
        string keysFile = Path.Combine(offers.FullName, "keys.json");
        var keys = JsonNode.Parse(File.ReadAllText(keysFile))!.AsArray();
        foreach (var (key, value) in profile.RemoteKeys) keys.Single(row => (string?)row!["key"] == key)!["value"] = value;
        // The services look for "{monday+N}" in the text as it is written.
        File.WriteAllText(keysFile, keys.ToJsonString().Replace(@"\u002B", "+"));
        return offers.Parent!.FullName;
    }

    public void Dispose() => (Device.Clock, Device.Shell, Device.Locale) = device;

    private sealed class FaultyHandler(HttpMessageHandler services, Func<Outage> outage) : DelegatingHandler(services) {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) {
            if (outage() == Outage.LostAnswer) (await base.SendAsync(request, cancellationToken)).Dispose();
            return outage() switch {
                Outage.Offline or Outage.NoConnection or Outage.LostAnswer => throw new HttpRequestException("no connection"),
                Outage.ServerError => new(HttpStatusCode.ServiceUnavailable),
                Outage.Garbage => new(HttpStatusCode.OK) { Content = new StringContent("<html>Please log in to the hotel's network</html>") },
                _ => await base.SendAsync(request, cancellationToken),
            };
        }
    }
}
