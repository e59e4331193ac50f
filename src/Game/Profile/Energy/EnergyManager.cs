namespace Lanternwood.Game;

/// <summary>All energy clocks by name. It loads them at the start and updates them every frame.</summary>
public static class EnergyManager {
    private const string saveKey = "_EGM";

    private static readonly Dictionary<string, EnergyClock> energyClocks = [];
    private static readonly List<EnergyClock> energyClocksList = [];
    private static readonly AutoSaveValue<bool> hasDealOldSave = new("_EGM_HDOS");
    private static bool isInit;

    /// <summary>While set, a clock that is loaded takes over its record of an earlier version first.</summary>
    public static bool needDealOldSave;

    public static IReadOnlyList<EnergyClock> AllClocks => energyClocksList;

    public static void Init() {
        if (isInit) return;
        isInit = true;
        WebTime.OnWebTimeFirstBeAvailableEvent += OnWebTimeFirstBeAvailable;
        PerFrameCallbacker.PerFrameEvent += Update;
        ReloadClocks();
    }

    public static void ReloadNeededSave() => ReloadClocks();

    public static EnergyClock? GetClock(string clockName) => energyClocks.GetValueOrDefault(clockName);

    /// <summary>The clock of this name: a new, full one, or the known one, which takes the new settings if forced.</summary>
    public static EnergyClock AddClock(EnergyClockSettings settings, bool forcedChangeSettings = true) {
        if (GetClock(settings.name) is { } known) {
            if (forcedChangeSettings && known.Settings != settings)
                known.ChangeSettings(settings.recoveryUnitSeconds, settings.maxEnergy, settings.isMustNeedWebTime);
            return known;
        }
        var clock = new EnergyClock(settings);
        clock.Save();
        Register(clock);
        Save();
        return clock;
    }

    public static void RemoveClock(string clockName, bool removeSave) {
        if (!energyClocks.Remove(clockName, out var clock)) return;
        energyClocksList.Remove(clock);
        if (!removeSave) return;
        clock.RemoveSaveFile();
        Save();
    }

    public static void ClearClocks(bool removeSave) {
        if (removeSave) {
            foreach (var clock in energyClocksList) clock.RemoveSaveFile();
            RemoveSaveFile();
        }
        energyClocks.Clear();
        energyClocksList.Clear();
    }

    /// <summary>A name without a record stays unknown until its owner adds the clock again.</summary>
    public static void ReloadClocks(bool clearCurrentClocks = false) {
        if (clearCurrentClocks) ClearClocks(removeSave: false);
        if (DataCoder.LoadList<string>(saveKey) is not [var first, ..] names) return;
        if (!hasDealOldSave.Value) {
            needDealOldSave = EnergyClock.HasOldClockSave(first);
            hasDealOldSave.Value = true;
        }
        foreach (string name in names) {
            var known = GetClock(name);
            var clock = known ?? new EnergyClock();
            if (clock.LoadFromFile(name) && known is null) Register(clock);
        }
        needDealOldSave = false;
    }

    public static void Save() => DataCoder.SaveList<string>(saveKey, [.. energyClocks.Keys]);
    public static void RemoveSaveFile() => DataCoder.RemoveKey(saveKey);

    public static void Update() {
        // By index: a listener may add a clock.
        for (int i = 0; i < energyClocksList.Count; i++) energyClocksList[i].Update(sendEvent: true);
    }

    public static void OnWebTimeFirstBeAvailable() {
        ReloadClocks();
        Update();
        WebTime.OnWebTimeFirstBeAvailableEvent -= OnWebTimeFirstBeAvailable;
    }

    public static void AddEventListenerTo(object targetObject, Action<EnergyClock> callback) =>
        targetObject.AddEventListener(EnergyClock.EnergyKey, e => callback((EnergyClock)e.Args![0]!));

    private static void Register(EnergyClock clock) {
        energyClocks.Add(clock.Name, clock);
        energyClocksList.Add(clock);
    }
}
