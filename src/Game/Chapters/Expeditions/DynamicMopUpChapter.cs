namespace Lanternwood.Game;

/// <summary>A chapter's expedition.</summary>
[SavedAs("DynamicMopUpChapter")]
public sealed class DynamicMopUpChapter : DynamicInfo<ChapterTableInfo> {
    public ChapterMopUpState chapterMopUpState;
    /// <summary>The hero who is away, or 0.</summary>
    public PlayerRole playerRole;
    /// <summary>False from the start of an expedition until its finds are collected.</summary>
    public bool getReward = true;

    /// <summary>Its clock holds one unit: empty while the hero is on the way.</summary>
    public string ClockName => field ??= $"mopUpClock_{Id}";
    /// <summary>The hero is back, and the finds are not collected.</summary>
    public bool IsWaiting => !getReward && EnergyManager.GetClock(ClockName) is { IsEnergyFull: true };
    public int StartsToday => DayImpression.GetTodaySubImpressions(StartsKey);
    private string StartsKey => $"MopUpPanel_{Id}";

    /// <summary>False if an expedition is on the way or not yet collected.</summary>
    public bool Start(PlayerRole hero) {
        if (!getReward || EnergyManager.GetClock(ClockName)?.CutEnergy(1) != true) return false;
        chapterMopUpState = ChapterMopUpState.MopUpDoing;
        getReward = false;
        playerRole = hero;
        Save();
        DynamicMopUpRoleState.Of(hero)?.Set(PlayerMopUpState.MopUpIng);
        DayImpression.GainTodaySubImpressionCount(StartsKey, 1);
        return true;
    }

    /// <summary>Nobody is away and nothing waits.</summary>
    public void Reset(ChapterMopUpState state) {
        chapterMopUpState = state;
        playerRole = 0;
        getReward = true;
        Save();
    }
}
