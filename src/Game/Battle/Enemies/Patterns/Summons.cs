namespace Lanternwood.Game;

/// <summary>Calls other enemies to help.</summary>
internal static class Summons {
    private const float Delay = 0.5f;

    /// <summary>One of the caller's own type and strength that it outranks, with a share of the caller's health.</summary>
    public static void CallLesser(CharacterEnemy caller, float hpScale) {
        var data = caller.data;
        int highestRank = data.specialCall.ElementAtOrDefault(1);
        var callable = StaticGroup<EnemyData>.Infos.Values
            .Where(row => row.type == data.type && row.RankOffset == data.RankOffset
                && row.specialCall is [not 0 and var rank, ..] && rank <= highestRank).ToList();
        if (ExTools.Random(callable) is not { } chosen || Call(chosen.Id) is not { } called) return;
        called.onEnemyInitEnd += () => {
            called.maxHp = Space.Round(hpScale * caller.maxHp);
            called.SetHp(called.maxHp);
            LevelManager.instance.CheckBossHPBar(isInit: false);
        };
    }

    /// <summary>A new enemy on a free tile. It counts at once, but appears only after its marker has warned of it.</summary>
    public static CharacterEnemy? Call(int id) {
        if (LevelFloor.instance.GetRandomFloor() is not { Center: var place }) return null;
        var spawnPoint = place with { Z = place.Z / LevelFloor.Stretch };
        if (EnemyManager.instance.CreateEnemy(spawnPoint, id, withEntrance: false)?.Get<CharacterEnemy>() is not { } called) return null;
        called.Node.Active = false;
        var marker = LandingMarker.Show(place);
        // The timer is the newcomer's: its caller may be gone by then, and a hidden enemy would keep the door shut.
        Tween.Timer(called.UntilGone, Delay).OnKill(() => LandingMarker.Hide(marker)).OnComplete(() => {
            called.Node.Active = true;
            called.Enter(0, opensRoom: false);
            ParticleManager.PlayParticle_EnemySelf(NpcEffectType.Summon, called.Node);
        });
        return called;
    }
}
