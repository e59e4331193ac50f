using Lanternwood.Game;

namespace Lanternwood.Bot;

/// <summary>Profiles for tests and samples to start from.</summary>
public static class Players {
    /// <summary>Makes a new player one who owns and has chosen a hero, and needs no guide. A player who has chosen before stays as he is.</summary>
    public static void ChooseFirstHero(PlayerRole hero = PlayerRole.ALIBABA) {
        if (!UserDataManager.instance.SelectPlayer.Value) Choose(hero);
    }

    /// <summary>The player owns this hero and has chosen him.</summary>
    public static void Choose(PlayerRole hero) {
        var profile = UserDataManager.instance;
        profile.UnlockRole(hero);
        profile.SeeRole(hero);
        profile.SelectRole(hero);
        profile.SelectPlayer.Value = true;
        profile.SelectPlayer.Save();
        foreach (var state in SingleDynamicGroup<DynamicRoleState>.Instance.Infos.Values) {
            state.isFirstPlay = false;
            state.Save();
        }
    }

    /// <summary>Finishes the chapters up to this one, and has seen the next one unlock.</summary>
    public static void Finish(int lastChapter, SchemaType mode = SchemaType.NormalSchema) {
        for (int chapter = 1; chapter <= lastChapter; chapter++) UserDataManager.instance.BestScoreRecord(chapter, LevelManager.maxLevel, mode);
        if (ChapterManager.Record(mode, lastChapter + 1) is { state: ChapterState.JustOpened } next) next.SetState(ChapterState.Open);
    }
}
