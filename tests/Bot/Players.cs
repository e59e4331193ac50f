using Lanternwood.Game;

namespace Lanternwood.Bot;

/// <summary>Profiles for tests and samples to start from.</summary>
public static class Players {
    /// <summary>Makes a new player one who owns and has chosen a hero. A player who has chosen before stays as he is.</summary>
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
    }
}
