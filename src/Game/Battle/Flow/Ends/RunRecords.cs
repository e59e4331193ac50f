namespace Lanternwood.Game;

/// <summary>Enters a finished run into the player's records and the analytics.</summary>
internal static class RunRecords {
    private const int EquipmentReportedAbove = 600;

    private static LevelManager Run => LevelManager.instance;
    private static CharacterPlayer Hero => GameManager.instance.player;
    private static UserDataManager Profile => UserDataManager.instance;

    public static void TrackDeath() {
        var mode = Run.curSchemaType;
        if (mode == SchemaType.EndlessSchema) {
            EventTracker.TrackEvent("EndlessMode", $"{BattleDataManager.instance.EndlessStartLevel.Value}|{Run.Level}|{Hero.playerRole}");
            if (Run.Level > EquipmentReportedAbove) EventTracker.TrackEvent("EndlessEquip", EquipManager.instance.GetEquipEventTrackerString());
            return;
        }
        string stage = $"{Run.chapter}-{Run.Level}";
        object? room = GameManager.instance.curLevelFloor?.data.id;
        if (mode != SchemaType.HellSchema) EventTracker.TrackStageFailed(Run.StageName, "");
        if (Profile.isNewPlayer)
            EventTracker.TrackEvent("FirstDie",
                $"{stage}|{Profile.PlayerChooseRole.Value}|{room}|Revive:{(GameManager.instance.remainingNum == 0 ? 1 : 0)}");
        EventTracker.TrackEvent("playTimes", $"{(int)mode}|{Run.chapter}-{Run.Level - 1}|{room}|{Profile.GameNumber.Value}");
    }

    public static void RecordMedal() {
        var mode = GameManager.instance.selectSchemaType;
        if (Run.Level < LevelManager.maxLevel || Hero.isDead || ChapterManager.HaveChallengaRecord(mode, Run.chapter, Hero.playerRole)) return;
        ChapterManager.RecordChallengeMedal(mode, Run.chapter, Hero.playerRole, WebTime.NowUnixSeconds, Hero.gameTime);
    }

    /// <summary>The hero's place in the endless ranking, if it is known and better than the last one stored.</summary>
    public static int? RecordRank() {
        if (VekGameService.LastLocalUserScore is not { rank: > 0 } score
            || BattleDataManager.instance.lastLoadEndlessScoresStatus != ScoresStatus.Loaded)
            return null;
        int last = Profile.PlayerLastRank.Value.GetValueOrDefault(Hero.playerRole);
        if (last != 0 && score.rank >= last) return null;
        Profile.PlayerLastRank.Value[Hero.playerRole] = score.rank;
        Profile.PlayerLastRank.Save();
        return score.rank;
    }
}
