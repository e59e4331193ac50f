using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

// Bobby's element hammers leave their orbit and strike, one after the other.
partial class SkillManager {
    private const float HammerReturnTime = 0.5f;
    private const float HammerFallTime = 0.4f;
    private const float HammerRadius = 2;
    /// <summary>The width of the fighter that the strike's effect was made for.</summary>
    private const float HammerEffectSize = 5;

    /// <summary>In the order in which they strike. <c>Material</c> is a place in <see cref="GameManager.lrs"/>.</summary>
    private static readonly (ElementAttribute Element, Skill_Type Skill, string Template, Color Trail, int Material)[] hammers = [
        (ElementAttribute.FIRE, Skill_Type.Hammer_Fire, "FireHammer", new(1, 50 / 255f, 0), 3),
        (ElementAttribute.ICE, Skill_Type.Hammer_Ice, "IceHammer", new(0, 200 / 255f, 200 / 255f), 4),
        (ElementAttribute.POISON, Skill_Type.Hammer_Poison, "PoisonHammer", new(1, 0, 1), 5),
        (ElementAttribute.THUNDER, Skill_Type.Hammer_Thunder, "ThunderHammer", new(1, 1, 0), 6),
    ];

    /// <summary>The strikes that wait; none until the skill for them is taken.</summary>
    public List<ElementAttribute>? skillElementList;
    /// <summary>Seconds between two strikes.</summary>
    public float skillElementCd;
    public float lastSkillTime = Time.Never;

    /// <summary>Adds or removes the pair of hammers of an element that circles the hero.</summary>
    public void ElementHammer(ElementAttribute element, bool isAdd) {
        var hammer = Array.Find(hammers, h => h.Element == element);
        if (hammer.Template is null || Player is not { } hero) return;
        CreateBallSword(hammer.Template, element, Space.Round(Basis(hammer.Skill) * hero.damageValueInfo.finalValue), isAdd, OrbitHolder.Swords);
    }

    /// <summary>Queues a strike for each hammer that the run owns.</summary>
    public void PushElenmentHammer() {
        foreach (var hammer in hammers) {
            if (IsHaveSkill(hammer.Skill)) skillElementList?.Add(hammer.Element);
        }
    }

    private void AdvanceHammerQueue(CharacterPlayer hero) {
        if (skillElementList is null || hero.swords is not { } swords) return;
        if (EnemyManager.instance.enemyList.Count == 0) skillElementList.Clear();
        float sinceStrike = Time.Now - lastSkillTime;
        if (skillElementList.Count == 0) {
            if (sinceStrike >= HammerReturnTime) swords.Active = true;
            return;
        }
        swords.Active = false;
        if (sinceStrike >= skillElementCd) {
            ElementHammerHit(skillElementList[0]);
            skillElementList.RemoveAt(0);
            lastSkillTime = Time.Now;
        }
    }

    /// <summary>A hammer falls where a random enemy stands now.</summary>
    public void ElementHammerHit(ElementAttribute element) {
        if (EnemyManager.instance.RandomLiveEnemy() is not { } target) return;
        var hit = GameManager.instance.player.GetDamage().ChangeDamageByScale(Basis(Skill_Type.Bobby_ELEMENT_POWER));
        var place = target.Node.Position;
        ShowHammerStrike(element, target);
        Tween.Timer(Node, HammerFallTime).OnComplete(() => {
            var found = new List<Hit>();
            Physics.BallAll(place, HammerRadius, Vector3.UnitZ, HammerRadius, CharacterBase.EnemyMask, found, inside: true);
            foreach (var struck in found) {
                if (struck.Node.Get<CharacterBase>() is not { } enemy) continue;
                enemy.TakeDamage(hit);
                enemy.PropertyDamage([element]);
            }
        });
    }

    private static void ShowHammerStrike(ElementAttribute element, CharacterEnemy target) {
        if (ParticleManager.PlayParticle("fx_bobby_skill01", default, Space.Yaw(Rng.Looks.Range(0, 360))) is not { } effect) return;
        target.SetParticleSizeByBase(effect, HammerEffectSize, ParticlePosType.Center);
        effect.Position += target.Node.Position;
        effect.Get<Animator>()?.Play("fx_Bobby_Skill01", start: 0);
        var hammer = Array.Find(hammers, h => h.Element == element);
        effect.GetBelow<Trail>(inactive: true)?.Colors = new((0, hammer.Trail.WithAlpha(0)), (0.1f, hammer.Trail), (1, hammer.Trail.WithAlpha(0)));
        effect.Find("plane/swing/hammer/model/head")?.Get<MeshView>()?.Material = GameManager.instance.lrs[hammer.Material];
    }
}
