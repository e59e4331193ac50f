using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternwood.Services;

/// <summary>What every service works with.</summary>
public sealed partial class ServiceContext {
    public ServiceContext(string stateFolder, string offersFolder, Func<DateTimeOffset> clock) {
        State = new StateFolder(stateFolder);
        Keys = ServiceKeys.LoadOrCreate(State);
        OffersFolder = offersFolder;
        Clock = clock;
    }

    public StateFolder State { get; }
    public ServiceKeys Keys { get; }
    public string OffersFolder { get; }
    public Func<DateTimeOffset> Clock { get; }

    /// <summary>This week's Monday by the services' clock.</summary>
    public DateOnly WeekStart {
        get {
            var today = DateOnly.FromDateTime(Clock().DateTime);
            return today.AddDays(-(((int)today.DayOfWeek + 6) % 7));
        }
    }

    /// <summary>NAME.json of the offers, read anew each time; none if there is none. "{monday+N}" in it becomes that date of this week.</summary>
    public JsonNode? Offer(string name) {
        string file = Path.Combine(OffersFolder, name + ".json");
        return File.Exists(file) ? JsonNode.Parse(DayOfThisWeek().Replace(File.ReadAllText(file), DateOf)) : null;
    }

    private string DateOf(Match day) =>
        WeekStart.AddDays(int.Parse(day.Groups[1].Value, CultureInfo.InvariantCulture)).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\{monday\+(\d+)\}")]
    private static partial Regex DayOfThisWeek();
}
