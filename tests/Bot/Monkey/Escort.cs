namespace Lanternwood.Bot;

/// <summary>
/// Plays the rooms for the monkey, who answers the panels. It carries the hero through the first rooms of each run, or through all of
/// them; after those the monkey presses here too, and the hero dies sooner or later.
/// </summary>
/// <param name="step">Runs a frame of 0.1 s.</param>
internal sealed class Escort(Rng dice, Action step) {
    private const int FramesPerSecond = 10, MostRoomsOfShortRun = 12;
    private const float WholeRunChance = 0.3f, DeathChance = 0.04f, KillChance = 0.6f;

    private Walker walker = Walker.Careful;
    private CharacterPlayer? hero;
    private int lastCarriedRoom;

    public static bool IsInRoom => Scenes.Active == "SampleScene" && Screen.Top is null && GameManager.instance.player.Alive();
    /// <summary>-1 outside a run.</summary>
    public static int Room => Scenes.Active == "SampleScene" ? LevelManager.instance.Level : -1;
    public bool IsCarrying => Room <= lastCarriedRoom;

    /// <param name="mustGoOn">It carries the hero at least to the next room.</param>
    public void PlayForASecond(bool mustGoOn) {
        if (hero != GameManager.instance.player) {
            hero = GameManager.instance.player;
            walker = Walker.Careful;
            lastCarriedRoom = Room + (dice.Chance(WholeRunChance) ? LevelManager.maxLevel + 1 : dice.Below(-1, MostRoomsOfShortRun));
        }
        if (mustGoOn) lastCarriedRoom = Math.Max(lastCarriedRoom, Room);
        if (!IsCarrying && !hero.isDead && dice.Chance(DeathChance)) hero.TakeDamage(new(100 * hero.maxHp, source: null));
        for (int frame = 0; frame < FramesPerSecond && IsInRoom; frame++) {
            if (IsCarrying && !hero.isDead && hero.currentHp < hero.maxHp / 2) hero.SetHp(hero.maxHp);
            walker.Play();
            step();
        }
        if (IsInRoom && dice.Chance(KillChance)) StrikeEnemies(hero);
        if (!IsInRoom || !IsCarrying) walker.Rest();
    }

    private static void StrikeEnemies(CharacterPlayer hero) {
        foreach (var enemy in EnemyManager.instance.enemyList.ToArray()) {
            if (enemy.Alive()) enemy.TakeDamage(new(enemy.maxHp, hero));
        }
    }
}
