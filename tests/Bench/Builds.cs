using System.Diagnostics;
using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>What a step costs when a hero has every skill and prop that he can have at once, among more enemies than any room holds.</summary>
public sealed class Builds : IBench {
    private const int Enemies = 20, FirstEnemy = 1001, Kinds = 10;
    private const int WarmUpSteps = 250;

    private const double SlowStep = 8;

    private long dealt;
    private int slowSteps;

    public void Run() {
        foreach (var role in (PlayerRole[])[PlayerRole.ALICE, PlayerRole.ALIBABA, PlayerRole.LittleRedRidingHood, PlayerRole.Elsa, PlayerRole.Bobby]) {
            // "Builds Elsa" measures one hero.
            if (Environment.GetCommandLineArgs() is [_, _, var only] && !only.Equals(role.ToString(), StringComparison.OrdinalIgnoreCase)) continue;
            Startup.Reset();
            Startup.Init(Directory.CreateTempSubdirectory("lanternwood-builds-").FullName, 1);
            var screen = new Screen();
            screen.Enter(Stage.Menu);
            Players.Choose(role);
            screen.StartRun(SchemaType.EndlessSchema);
            screen.Wait(1.2f);
            UIManager.Instance.PopAllPanel();
            UIManager.Instance.CheckGamePause();
            Equip(role);
            Fill();
            for (int i = 0; i < WarmUpSteps; i++) Step();
            float start = Time.Now;
            dealt = 0;
            slowSteps = 0;
            IBench.Measure($"{role} with {SkillManager.instance.skill_TypesList.Count} skill levels: a step", Step);
            Console.WriteLine($"  {dealt / (Time.Now - start):0} damage a second, {slowSteps} steps over {SlowStep} ms");
            Loop.End();
        }
    }

    private static void Equip(PlayerRole role) {
        var skills = SkillManager.instance;
        foreach (var row in StaticGroup<PropInfo>.Infos.Values) {
            if (row.Fits(role) && row.property != Prop_Type.CURSE) PropManager.instance.AddProp(row.type, isSave: false, isAdd: true);
        }
        // Without head shots and skills that have no cap, or nobody would be left to hit.
        var wanted = StaticGroup<SkillTableInfo>.Infos.Values.Where(static row => row.level[(int)SchemaType.EndlessSchema] > 0).Select(static row => row.type)
            .Except([Skill_Type.HEADSHOT, Skill_Type.HEADSHOT_SMALL]).ToList();
        wanted.ForEach(skills.OpenSkill);
        while (skills.SkillPool([.. wanted], role, isEvent: true) is [var next, ..]) skills.AddSkill(next, isAdd: true, isSave: false);
        BattleDataManager.instance.Save();
    }

    private static void Fill() {
        for (int i = 0; i < Enemies; i++) {
            var enemy = EnemyManager.instance.CreateEnemy(new Vector3(i % 5 * 4 - 8, 0, 5 + i / 5 * 4), FirstEnemy + i % Kinds)!.Get<CharacterEnemy>()!;
            enemy.onEnemyInitEnd += () => enemy.maxHp = enemy.currentHp = 1 << 30;
        }
    }

    private void Step() {
        var hero = GameManager.instance.player;
        hero.currentHp = hero.maxHp;
        foreach (var enemy in EnemyManager.instance.enemyList) {
            dealt += enemy.maxHp - enemy.currentHp;
            enemy.currentHp = enemy.maxHp;
        }
        long start = Stopwatch.GetTimestamp();
        Loop.Frame(Time.StepLength);
        if (Stopwatch.GetElapsedTime(start).TotalMilliseconds > SlowStep) slowSteps++;
    }
}
