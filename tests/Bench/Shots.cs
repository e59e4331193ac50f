using System.Numerics;
using Lanternwood.Bot;
using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>300 real bullets that fly and bounce in a closed room, with trails, spin and shadows; and what throwing one costs.</summary>
public sealed class Shots : IBench {
    public void Run() {
        TestGame.SetUpBattle();
        var managers = new Node("managers");
        managers.Add<SkillManager>();
        managers.Add<PropManager>();
        managers.Add<MapManager>().trashPool = new Node("TrashPool");
        foreach (var (x, z, width, length) in ((float, float, float, float)[])[(-13, 20, 4, 60), (13, 20, 4, 60), (0, -2, 30, 4), (0, 42, 30, 4)])
            new Node("wall") { Position = new(x, 0, z), Tag = "Wall" }.Add<BoxCollider>(b => b.Size = new(width, 4, length));
        for (int i = 0; i < 300; i++) Throw();
        IBench.Measure("300 knives in flight: a step", static () => Loop.Frame(Time.StepLength));
        IBench.Measure("the same, one of them caught and thrown anew", static () => {
            ObjectPool.GetInstance().RecycleObj(MapManager.instance.trashPool!.Children[0]);
            Throw();
            Loop.Frame(Time.StepLength);
        });
    }

    private static void Throw() {
        Vector3 place = new(Rng.Game.Range(-9, 9), 1, Rng.Game.Range(2, 38));
        var bullet = ObjectPool.GetInstance().GetObj("DartBullet", place, Space.Yaw(Rng.Game.Range(0, 360)))!.Get<BulletBase>()!;
        bullet.finalDamageInfo = new(10);
        bullet.lifeTime.finalValue = float.PositiveInfinity;
        bullet.catapultWallMax = int.MaxValue;
        bullet.Init();
    }
}
