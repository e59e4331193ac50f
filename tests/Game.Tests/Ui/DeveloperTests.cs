namespace Lanternwood.Game.Tests;

public sealed class DeveloperTests : ScreenWorld {
    private static List<CharacterEnemy> Enemies => EnemyManager.instance.enemyList;

    [Fact]
    public void The_automatic_player_gets_past_the_first_boss() {
        Open("Developer");
        screen.Press(Key.F11);
        screen.Until(static () => LevelManager.instance.Level > 10, frames: 10_000);
    }

    [Fact]
    public void Enemies_are_called_frozen_weakened_and_dragged() {
        Open("Developer");
        var overlay = Node.FirstInScene<Fps_Display>()!;
        overlay.enemyId.Value = "1001";
        screen.Tap("Overlay/Summon");
        var enemy = Assert.Single(Enemies);
        screen.Wait(1);
        screen.Tap("Overlay/FreezeEnemies");
        screen.Tap("Overlay/SetEnemyHp");
        Assert.Equal((1, 1, FSMStatus.Idle), (enemy.currentHp, enemy.maxHp, enemy.FSMAI.curStatus));
        enemy.maxHp = enemy.currentHp = 100_000;
        screen.Tap("Overlay/ToggleCreator");
        var goal = new Vector3(2, 0, 14);
        screen.Drag(Camera.Main!.ToScreen(enemy.Node.Position), Camera.Main.ToScreen(goal));
        Assert.InRange(Vector3.Distance(enemy.Node.Position, goal), 0, 1);
    }

    [Fact]
    public void The_power_up_knows_its_skills_and_props() {
        Open("Developer");
        screen.Tap("Overlay/PowerUp");
        Assert.True(SkillManager.instance.IsHaveSkill((Skill_Type)2008));
        Assert.InRange(PropManager.instance.propList[(Prop_Item)2001], 1_000_000, int.MaxValue);
    }
}
