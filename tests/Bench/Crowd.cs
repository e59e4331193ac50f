using Lanternwood.Engine;
using Lanternwood.Game;

namespace Lanternwood.Bench;

/// <summary>40 fighters with bars and buffs, each hit four times a second.</summary>
public sealed class Crowd : IBench {
    private sealed class Fighter : CharacterBase {
        protected override void OnCreated() {
            base.OnCreated();
            hpPrb = Templates.Load("Prefab/EnemyHP");
            Init();
        }
    }

    public void Run() {
        Loop.Init(Resources.Locate());
        BattleLayers.Init();
        ObjectPool.Reset();
        ObjectPool.Init();
        StaticGroup<BuffInfo>.ReloadFromJsonFile("table/table_buff");
        var managers = new Node("Managers");
        managers.Add<GameManager>();
        managers.Add<LevelManager>();
        managers.Add<SkillManager>();
        managers.Add<PropManager>();
        managers.Add<ParticleManager>();
        var figure = Template.FromText("""<ModelView name="model" model="Model/Enemy/Wolf"><has><Animator controller="Anim/Wolf"/></has></ModelView>""");
        var fighters = new List<Fighter>();
        for (int i = 0; i < 40; i++) {
            var node = new Node("Fighter") { Position = new(i % 8 * 2 - 8, 0, i / 8 * 4), Layer = BattleLayers.Enemy, Active = false };
            node.Add<Body>(static b => b.Mass = 1500);
            node.Add<CapsuleCollider>();
            figure.Make(node);
            fighters.Add(node.Add<Fighter>(f => { f.muzzle = node; f.maxHp = 1 << 30; }));
            node.Active = true;
        }
        int turn = 0;
        IBench.Measure("40 fighters: a frame", static () => Loop.Frame(1f / 60));
        IBench.Measure("the same with 160 hits a second", () => {
            for (int i = 0; i < fighters.Count; i++) if ((turn + i) % 15 == 0) fighters[i].TakeDamage(new(100 + i));
            turn++;
            Loop.Frame(1f / 60);
        });
        IBench.Measure("the same on fire and in frost", () => {
            for (int i = 0; i < fighters.Count; i++) if ((turn + i) % 15 == 0) { fighters[i].TakeDamage(new(100 + i)); fighters[i].PropertyDamage([ElementAttribute.FIRE, ElementAttribute.ICE]); }
            turn++;
            Loop.Frame(1f / 60);
        });
    }
}
