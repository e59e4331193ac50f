using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>A room of the real game, far too full: 30 enemies at work, 300 knives that go through them and bounce off the walls.</summary>
public sealed class Crowd : IBench {
    private const int Enemies = 30, Knives = 300;

    public void Run() {
        Startup.Init(Directory.CreateTempSubdirectory("lanternwood-crowd-").FullName, 1);
        using var journey = new Journey { IsImmortal = true };
        journey.Play(1);
        var hero = GameManager.instance.player;
        for (int i = 0; i < Enemies; i++) EnemyManager.instance.CreateEnemy(new(i % 6 * 3 - 7.5f, 0, 8 + i / 6 * 4), 1001 + i % 10);
        for (int i = 0; i < 60; i++) journey.Step();
        IBench.Measure($"{Enemies} enemies: a step", Step);
        for (int i = 0; i < Knives; i++) Throw(hero);
        IBench.Measure($"{Enemies} enemies and {Knives} knives: a step", Step);

        void Step() {
            hero.currentHp = hero.maxHp;
            foreach (var enemy in EnemyManager.instance.enemyList) enemy.currentHp = enemy.maxHp;
            journey.Step();
        }
    }

    private static void Throw(CharacterPlayer hero) {
        Vector3 place = new(Rng.Game.Range(-9, 9), 1, Rng.Game.Range(2, 30));
        if (hero.Fire(hero.bulletPrb, new(1, hero), place, Space.Yaw(Rng.Game.Range(0, 360)))?.Get<BulletBase>() is not { } knife) return;
        knife.lifeTime.finalValue = float.PositiveInfinity;
        knife.catapultWallMax = int.MaxValue;
        knife.penetratScale = 1;
    }
}
