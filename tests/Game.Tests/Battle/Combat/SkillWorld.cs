using Lanternwood.Bot;

namespace Lanternwood.Game.Tests;

/// <summary>The first room of a real run, for trying out skills and props.</summary>
public abstract class SkillWorld : ScreenWorld {
    protected static CharacterPlayer Hero => GameManager.instance.player;
    protected static SkillManager Skills => SkillManager.instance;
    protected static PropManager Props => PropManager.instance;
    protected static LevelManager Level => LevelManager.instance;

    protected void Begin(PlayerRole role = PlayerRole.ALIBABA, SchemaType mode = SchemaType.NormalSchema) {
        Enter(Stage.Menu);
        Players.Choose(role);
        screen.StartRun(mode);
        // Elsa is offered her first card by now.
        screen.Wait(0.7f);
        Ui.PopAllPanel();
        Ui.CheckGamePause();
    }

    /// <summary>Starts the program again and goes on with the run.</summary>
    protected void Continue() {
        Enter(Stage.Menu);
        screen.Tap(screen.Until<AlertPanel>().confirmButton);
        screen.UntilScene("SampleScene");
        screen.Frames(2);
    }

    protected static void Take(Skill_Type skill, object? amount = null) => Skills.AddSkill(skill, isAdd: true, isSave: true, amount);
    protected static void Lose(Skill_Type skill) => Skills.AddSkill(skill, isAdd: false, isSave: true);
    protected static void Take(Prop_Item prop) => Props.AddProp(prop, isSave: true, isAdd: true);

    /// <summary>An enemy that stands where it is put and does nothing.</summary>
    protected CharacterEnemy Target(float x, float z, int hp = 1 << 28) {
        StaticGroup<EnemyData>.Infos[5999] = new() { Id = 5999, type = EnemyType.Light, model = 105, size = 1, hp = hp, ai = [600, 600, 600, 0, 0] };
        var enemy = EnemyManager.instance.CreateEnemy(new(x, 0, z / LevelFloor.Stretch), 5999)!.Get<CharacterEnemy>()!;
        enemy.isUnMove = true;
        EnemyManager.instance.AddEnemyBuff(enemy, AdditionType.免疫爆头);
        // Until it has its health and can be hurt.
        screen.Wait(0.2f);
        return enemy;
    }
}
