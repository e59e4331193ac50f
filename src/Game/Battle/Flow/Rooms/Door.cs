namespace Lanternwood.Game;

/// <summary>Behind the gate of a room: whoever touches it leaves, to the next room or out of the run.</summary>
public sealed class Door : Component {
    private const float Walk = 0.29f, Fade = 0.3f, Dark = 0.5f, EntryBuff = 5;
    private static readonly Color mist = new(0.47843137f, 0.8509804f, 0.8784314f);

    private bool isSwitching;

    protected override void OnTriggerEnter(Collider other) {
        if (isSwitching || other.Node.Tag != "Player") return;
        var hero = GameManager.instance.player;
        hero.StopPersistentBuff(AdditionType.SpeedUp);
        // The end of a stun would let him walk while the screen is covered.
        hero.StopPersistentBuff(AdditionType.Breaking);
        try {
            hero.walkAu?.Mute = true;
            hero.canChangeStatus = false;
            // A run ends only once, however often the hero touches the door.
            isSwitching = EndGuide() || EndChapter();
            if (isSwitching) return;
            Leave(hero);
        }
        catch (Exception error) {
            Log.Exception(error, "leaving a room");
            EventTracker.TrackEvent("EnterDoorBug", error.ToString());
        }
        isSwitching = true;
        if (Camera.Main?.Node.Get<CameraAdjust>() is { } camera) camera.Blink(mist, Fade, Dark, Enter);
        else Enter();
    }

    /// <summary>After the last room of the guided run the real one begins.</summary>
    private static bool EndGuide() {
        var profile = UserDataManager.instance;
        var hero = profile.PlayerChooseRole.Value;
        if (profile.GuideRoleMap.GetValueOrDefault(hero) is not [.., var last] || last != LevelManager.instance.curLevelData?.Id) return false;
        if (SingleDynamicGroup<DynamicRoleState>.Instance.GetInfoById((int)hero) is not { isFirstPlay: true } state) return false;
        EventTracker.TrackPoint(hero + (profile.isNewPlayer ? "完成引导" : "换人完成引导"), true, true);
        state.isFirstPlay = false;
        // Saved once the real run stands: the lessons' price was for that one too, and who closes the game on the way finds this door again.
        GameManager.instance.StartGame(profile.LastChapter.Value, onNewRun: () => state.Save());
        return true;
    }

    private static bool EndChapter() {
        var level = LevelManager.instance;
        if (level.IsEndless || level.Level < LevelManager.maxLevel) return false;
        // Play goes on for a moment when he leaves the settlement, and he may be poisoned.
        GameManager.instance.player.PersistentBuff(new(AdditionType.Invincible, 0, float.PositiveInfinity));
        GameManager.instance.StopGame();
        return true;
    }

    private static void Leave(CharacterPlayer hero) {
        Tween.Timer(hero, Walk).InSteps().OnUpdate(() => {
            if (hero.Alive()) hero.FSM.ChangeStatusByInput();
        });
        // An angel's event that was not taken stays behind.
        if (LevelManager.instance.curLevelData?.type == LevelType.Angel) BattleDataManager.instance.OpenEvent.Value = 0;
        MapManager.instance.ClearTrash();
        LevelManager.instance.DestroyALLEvent();
    }

    /// <summary>Runs while the screen is covered.</summary>
    private void Enter() {
        isSwitching = false;
        var level = LevelManager.instance;
        if (level.IsEndless && level.endlessJumpLevel != 0) level.JumpEndlessLevel(level.endlessJumpLevel);
        level.SwitchLevel(isFirst: false);
        level.endlessJumpLevel = 0;
        BattleDataManager.instance.ForgetJumpPrice();

        var hero = GameManager.instance.player;
        hero.walkAu?.Mute = false;
        hero.canChangeStatus = true;
        for (int i = 0; i < 3; i++) hero.FSM.Push(FSMStatus.Idle);
        hero.curLevelKillNum = 0;
        if (hero.atkValueUpOnEnter > 0) hero.AdditionTrigger(new(AdditionType.AtkValueUp, hero.atkValueUpOnEnter, EntryBuff));
        if (hero.critMuitUpOnEnter > 0) hero.AdditionTrigger(new(AdditionType.CritMuitUp, hero.critMuitUpOnEnter, EntryBuff));
        if (hero.addShieldOnEnter > 0) {
            ParticleManager.PlayParticle_EnemySelf(NpcEffectType.ShieldOnEnter, hero.Node);
            hero.AddShieldValue(Space.Round(hero.addShieldOnEnter * hero.maxHp));
        }
        var trails = GameManager.instance.clearTrails;
        trails.RemoveAll(static t => !t.Alive());
        foreach (var trail in trails) trail.Clear();
    }
}
