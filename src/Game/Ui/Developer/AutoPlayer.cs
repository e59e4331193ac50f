namespace Lanternwood.Game;

/// <summary>Plays unattended with a hero whom nothing can stop: attacks while there are enemies, then walks to the door.</summary>
internal sealed class AutoPlayer(Joystick? joy) {
    /// <summary>After every fifth room it waits a second, for what appears there.</summary>
    private const int RoomsBetweenRests = 5;
    private const float RayHeight = 0.5f, LongestWalk = 4;

    private bool lastFrameHasEnemy;
    private float idelTime = Time.Never, walkTime;

    public static void MakeUntouchable(CharacterPlayer hero) {
        hero.speed = 50;
        hero.dodge = 1;
    }

    public void Update() {
        var hero = GameManager.instance.player;
        MakeUntouchable(hero);
        hero.powerStorageTime = 100;
        hero.damageValueInfo.baseValue = 10_000_000;
        hero.UpdateCharacterDamage();
        if (UIManager.Instance.mPanelStack.TryPeek(out var top)) Dismiss(top);
        else if (EnemyManager.instance.enemyList.Count > 0) Fight(hero);
        else if (lastFrameHasEnemy) {
            lastFrameHasEnemy = false;
            if (LevelManager.instance.Level % RoomsBetweenRests == 0) idelTime = Time.Now;
        }
        else Leave(hero);
    }

    private static void Dismiss(BasePanel top) {
        if (top is ChooseSkillPanel choice) choice.OnSkillButtonClicK(0);
        else if (top is not InterludePanel) top.Close();
    }

    private void Fight(CharacterPlayer hero) {
        // Darts do not pass barriers.
        if (hero.playerRole == PlayerRole.ALIBABA && hero.enemyTarget.Alive()) {
            var from = ExTools.GetPos(hero.Node, RayHeight);
            var toTarget = ExTools.GetPos(hero.enemyTarget.Node, RayHeight) - from;
            if (Physics.Ray(from, Space.Normalize(toTarget), toTarget.Length(), 1u << BattleLayers.Brrier, out _))
                hero.Node.Position = hero.enemyTarget.Node.Position;
        }
        joy?.Node.Active = false;
        lastFrameHasEnemy = true;
        walkTime = 0;
        hero.FSM.ChangeStatusByInput();
    }

    private void Leave(CharacterPlayer hero) {
        joy?.Node.Active = true;
        var direction = Vector3.Zero;
        if (hero.canChangeStatus && Time.Now - idelTime > 1 && Node.FirstInScene<Door>() is { } door)
            direction = Space.Normalize((door.Node.Position - hero.Node.Position).Flat());
        hero.MoveEvent(direction.X, direction.Z);
        walkTime += Time.Delta;
        if (walkTime < LongestWalk) return;
        // The straight way is blocked.
        walkTime = 0;
        LevelManager.instance.TestNextLevel();
    }
}
