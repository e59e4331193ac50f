namespace Lanternwood.Game;

/// <summary>
/// A named counter that regains one unit every so many seconds, up to a maximum; with a maximum of 1 it is a cooldown. A shadow counter
/// follows all spending but regains on network time only. It replaces the main one when network time first arrives, so turning the
/// device's clock gains nothing.
/// </summary>
public sealed class EnergyClock {
    /// <summary>Marks a shadow field that the saved record did not hold.</summary>
    internal const int NotSaved = -2048;
    private const string OldKey = "_ECE";

    [Saved] private int nowEnergy;
    /// <summary>When the running unit began, in Unix milliseconds; 0 while none runs.</summary>
    [Saved] private long lastSavedTimestamp;
    /// <summary>The shadow's energy and the start of its unit.</summary>
    [Saved] private int _we = NotSaved;
    [Saved] private long _wt = NotSaved;
    [Saved] private EnergyClockSettings clockSettings;
    private bool hasLoadWebTime;

    /// <summary>For loading only.</summary>
    public EnergyClock() { }

    /// <summary>A full clock.</summary>
    public EnergyClock(EnergyClockSettings settings) {
        clockSettings = settings;
        nowEnergy = settings.maxEnergy;
        _we = settings.maxEnergy;
        _wt = 0;
    }

    /// <summary>The event that is sent with a changed clock, and the start of each clock's save key.</summary>
    public static string EnergyKey => "_ECN";

    public int NowEnergy => nowEnergy;
    public int MaxEnergy => clockSettings.maxEnergy;
    public string Name => clockSettings.name;
    public EnergyClockSettings Settings => clockSettings;
    public bool IsEnergyFull => nowEnergy >= MaxEnergy;
    public bool IsClockStop => clockSettings.isMustNeedWebTime && !WebTime.IsWebTimeAvailable;

    /// <summary>More than a unit's length if the time was set back; 0 or less while units are due.</summary>
    public long DurationToNextMilliseconds => IsEnergyFull ? 0 : (long)UnitMilliseconds - ElapsedInUnit();
    public long DurationToMaxMilliseconds => IsEnergyFull ? 0 : (long)MillisecondsFor(MaxEnergy - nowEnergy) - ElapsedInUnit();
    public long DurationFromZeroToMaxMilliseconds => (long)MillisecondsFor(MaxEnergy);
    public int DurationToNextSeconds => (int)(DurationToNextMilliseconds / 1000);
    public int DurationToMaxSeconds => (int)(DurationToMaxMilliseconds / 1000);
    public float EnergyRateToNext => IsEnergyFull ? 1 : ShareDone(DurationToNextMilliseconds, UnitMilliseconds);
    public float EnergyRateToFull => IsEnergyFull ? 1 : ShareDone(DurationToMaxMilliseconds, MillisecondsFor(MaxEnergy));
    public float WTRateToNext => ShareDone(WTToNextMilliseconds, UnitMilliseconds);

    public long WTToNextMilliseconds {
        get {
            if (_we >= MaxEnergy) return 0;
            long now = ShadowNow;
            if (_wt == 0) _wt = now;
            return _wt - now + (long)UnitMilliseconds;
        }
    }

    private double UnitMilliseconds => clockSettings.recoveryUnitSeconds * 1000;
    private long MainNow => IsClockStop ? WebTime.LastSavedWebTimestamp : WebTime.NowUnixMilliseconds;
    private static long ShadowNow => WebTime.IsWebTimeAvailable ? WebTime.NowUnixMilliseconds : WebTime.LastSavedWebTimestamp;

    private double MillisecondsFor(int units) => clockSettings.recoveryUnitSeconds * units * 1000;
    private static float ShareDone(long left, double whole) => (float)((whole - left) / whole);

    /// <summary>Starts a unit if none is running.</summary>
    private long ElapsedInUnit() {
        long now = MainNow;
        if (lastSavedTimestamp <= 0) lastSavedTimestamp = now;
        return now - lastSavedTimestamp;
    }

    /// <summary>Grants the units that are due, and takes units away when the time went back. True when something changed.</summary>
    public bool Update(bool sendEvent) {
        bool hasChanged = SwitchToWebTime();
        if (IsEnergyFull) return false;
        long left = DurationToNextMilliseconds;
        if (left > UnitMilliseconds) Penalize(Math.Max(1, (int)(left / UnitMilliseconds)));
        else if (left <= 0) Regain(Math.Min((int)(1 - left / UnitMilliseconds), MaxEnergy - nowEnergy));
        else if (!hasChanged) return false;
        if (sendEvent) SendEnergyEvent();
        return true;
    }

    /// <summary>Once for each start of the game. True when it changed the energy.</summary>
    private bool SwitchToWebTime() {
        if (hasLoadWebTime || !WebTime.IsWebTimeAvailable) return false;
        hasLoadWebTime = true;
        bool differs = nowEnergy != _we;
        nowEnergy = _we;
        lastSavedTimestamp = _wt;
        Save();
        return differs;
    }

    private void Penalize(int units) {
        if (nowEnergy < units) {
            lastSavedTimestamp = MainNow;
            nowEnergy = 0;
            // Once: the shadow would bring the wrong time back at the next start.
            if (hasLoadWebTime) (_we, _wt) = (0, MainNow);
            Save();
            return;
        }
        Shift(-units);
        Save();
    }

    private void Regain(int units) {
        Shift(units);
        if (IsEnergyFull) {
            lastSavedTimestamp = 0;
            if (hasLoadWebTime) _wt = 0;
        }
        Save();
    }

    /// <summary>Trades time for energy or back, so that the progress of the running unit stays.</summary>
    private void Shift(int units) {
        long time = units * (long)UnitMilliseconds;
        nowEnergy += units;
        lastSavedTimestamp += time;
        if (!hasLoadWebTime) return;
        _we += units;
        _wt += time;
    }

    public bool CanCutEnergy(int value) => nowEnergy >= value;

    public bool CutEnergy(int value) {
        if (value < 1 || !CanCutEnergy(value)) return false;
        nowEnergy -= value;
        _we -= value;
        if (!IsEnergyFull && lastSavedTimestamp <= 0) {
            lastSavedTimestamp = MainNow;
            _wt = ShadowNow;
        }
        Save();
        SendEnergyEvent();
        return true;
    }

    /// <summary>Up to the maximum, or beyond it if forced. False when nothing was added.</summary>
    public bool AddEnergy(int value, bool forced) {
        int added = forced ? value : Math.Min(value, MaxEnergy - nowEnergy);
        if (added < 1) return false;
        nowEnergy += added;
        _we += forced ? value : Math.Max(0, Math.Min(added, MaxEnergy - _we));
        if (IsEnergyFull) lastSavedTimestamp = 0;
        if (_we >= MaxEnergy) _wt = 0;
        Save();
        SendEnergyEvent();
        return true;
    }

    /// <summary>Empties the clock and starts its unit anew, without an event.</summary>
    public void ClearEnergy() {
        lastSavedTimestamp = MainNow;
        _wt = ShadowNow;
        nowEnergy = 0;
        _we = 0;
        Save();
    }

    /// <summary>Shortens the wait; the next update grants what became due.</summary>
    public void TimeBoost(float boostSeconds) {
        if (lastSavedTimestamp == 0) return;
        long boost = (long)(boostSeconds * 1000);
        lastSavedTimestamp -= boost;
        _wt -= boost;
        Save();
    }

    /// <summary>The running unit keeps the share that it has done. A maximum below 1 keeps the old one.</summary>
    public void ChangeSettings(double recoveryUnitDuration, int maxEnergy, bool isMustNeedWebTime) {
        float share = EnergyRateToNext;
        float shadowShare = WTRateToNext;
        if (share == 1) share = 0;
        if (shadowShare is >= 1 or < 0) shadowShare = 0;
        clockSettings = new(Name, maxEnergy >= 1 ? maxEnergy : MaxEnergy, recoveryUnitDuration, isMustNeedWebTime);
        lastSavedTimestamp = IsEnergyFull ? 0 : MainNow - (long)(share * UnitMilliseconds);
        _wt = _we >= MaxEnergy ? 0 : ShadowNow - (long)(shadowShare * UnitMilliseconds);
        Save();
    }

    public void SetLastSavedTimestamp(long milliseconds) => lastSavedTimestamp = milliseconds;

    public static bool HasOldClockSave(string clockName) => DataCoder.HasKey(OldKey + clockName);

    /// <summary>False when the clock has no record, or a damaged one.</summary>
    public bool LoadFromFile(string clockName) {
        if (EnergyManager.needDealOldSave && HasOldClockSave(clockName)) MigrateOldRecord(clockName);
        var known = clockSettings;
        if (!DataCoder.LoadStruct(EnergyKey + clockName, this)) return false;
        if (Name != clockName || clockSettings.recoveryUnitSeconds <= 0) {
            Log.Error($"the saved value of '{EnergyKey}{clockName}' is damaged: its settings cannot be this clock's");
            clockSettings = known;
            return false;
        }
        lastSavedTimestamp = Math.Max(lastSavedTimestamp, 0);
        nowEnergy = Math.Max(nowEnergy, 0);
        if (_we < 0) _we = nowEnergy;
        if (_wt < 0) _wt = lastSavedTimestamp;
        Update(sendEvent: true);
        return true;
    }

    private void MigrateOldRecord(string clockName) {
        var old = new OldEnergyClock();
        if (DataCoder.LoadStruct(OldKey + clockName, old)) {
            (nowEnergy, lastSavedTimestamp, _we, _wt, clockSettings) = (old.nowEnergy, old.lastSavedTimestamp, old._we, old._wt, old.clockSettings);
            Save();
        }
        DataCoder.RemoveKey(OldKey + clockName);
    }

    public void Save() => DataCoder.SaveValue(EnergyKey + Name, this);
    public void RemoveSaveFile() => DataCoder.RemoveKey(EnergyKey + Name);

    public void SendEnergyEvent() => this.SendEvent(EnergyKey, [this]);

    public void AddEventListenerTo(object targetObject, Action<EnergyClock> callback) => EnergyManager.AddEventListenerTo(targetObject, clock => {
        if (clock == this) callback(clock);
    });
}
