using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>The short-lived area that Alice's leap leaves: it knocks enemies away, or sends out sword waves.</summary>
public sealed class JumpAtkExtraEffect : Component {
    private const float PushFactor = 5;
    /// <summary>From the area's middle to where the waves start.</summary>
    private const float WaveOffset = 5;

    [Authored] public float aliveTime, radius;
    public EffectType jumpAtkEffect;

    public void Init(EffectType effect) {
        jumpAtkEffect = effect;
        if (Get<SphereCollider>() is { } sphere) {
            sphere.Radius = radius;
            sphere.Enabled = true;
        }
        Tween.Timer(Node, aliveTime).OnKill(() => {
            if (Node.Alive()) ObjectPool.GetInstance().RecycleObj(Node);
        });
        if (effect == EffectType.SWORDKEE) SendWaves();
    }

    private void SendWaves() {
        var hero = GameManager.instance.player;
        var skills = SkillManager.instance;
        int level = skills.skillTypeDataDic.GetValueOrDefault(Skill_Type.JUMP_ATK_SWORDKEE)?.skillLevel ?? 0;
        int damage = (int)(hero.damageValueInfo.finalValue * Math.Pow(Basis(Skill_Type.JUMP_ATK_SWORDKEE), level));
        var hit = new DamageInfo(damage, hero, canThorns: true, canSuckBlood: true).RollAs(DamageSource.Hero);
        skills.ContinuousShot("Swordkee", Node.Position + Vector3.UnitY, skills.swordkeeNum, hit, WaveOffset, catapultWallMax: 0);
    }

    protected override void OnTriggerEnter(Collider other) {
        if (jumpAtkEffect != EffectType.BEAT_BACK || other.Node.Tag != "Enemy") return;
        var away = Space.Normalize(other.Node.Position - Node.Position);
        other.Node.Get<CharacterBase>()?.BeatBack(away * (GameManager.instance.player.beatBack * PushFactor));
    }
}
