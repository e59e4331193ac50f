using System.Globalization;

namespace Lanternwood.Game;

/// <summary>Sits on a fighter's model and relays the events of its clips to the fighter.</summary>
public sealed class AnimController : Component {
    public CharacterBase? character;
    public Animator? anim;
    /// <summary>Events of the model and of all above it, the nearest first.</summary>
    public EventHolder[] events = [];
    public CharacterPlayer? player;

    protected override void OnCreated() {
        character = Node.GetAbove<CharacterBase>(inactive: true);
        player = Node.GetAbove<CharacterPlayer>(inactive: true);
        anim = Node.Get<Animator>();
        var found = new List<EventHolder>();
        for (var node = Node; node is not null; node = node.Parent) found.AddRange(node.GetAll<EventHolder>());
        events = [.. found];
    }

    [Operation] public void DoEvent(int i) => events[i].uEvent.Invoke();
    [Operation] public void DoOtherEvent(int i) => Node.GetAbove<CharacterPlayer>()?.DoOtherEvent(i);
    [Operation] public void DoSkill(int i) => Node.GetAbove<CharacterEnemy>()?.DoSkill(i);
    [Operation] public void ChangeToNextStatus() => Node.GetAbove<FSMAIController>()?.ChangeStatus();
    [Operation] public void DoAttack(int i) => Node.GetAbove<CharacterPlayer>()?.DoAttack(i);
    [Operation] public void Attack() => character?.DoAttack();
    [Operation] public void AtkEnd() => character?.AtkEnd();
    [Operation] public void DeadAfter() => character?.DeadAfter();
    [Operation] public void DoMove(int i) => Node.GetAbove<CharacterEnemy>()?.DoMove(i);

    /// <summary>"attack_level": one more shot from so many levels of the skill on, so that one clip holds those of all levels.</summary>
    [Operation]
    public void AddShotPot(string args) {
        var culture = CultureInfo.InvariantCulture;
        if (args.Split('_') is not [var attack, var level]
            || !int.TryParse(attack, culture, out int i)
            || !int.TryParse(level, culture, out int least))
            Log.Error($"{Node.Path}: AddShotPot takes an attack and a level, not '{args}'");
        else if (SkillManager.instance.continuousAtk >= least) player?.DoAttack(i);
    }

    /// <summary>Releases the card once more, with the skill for that.</summary>
    [Operation]
    public void AddReleasePot(int atkClip) {
        if (SkillManager.instance.IsHaveSkill(Skill_Type.MultipleRelease)) player?.DoAttack(atkClip);
    }

    [Operation] public void PlayParticle(Template particle) => ParticleManager.PlayParticle(particle.Name, Node.Position, Node.Rotation);
    [Operation] public void PlayParticleSelf(Template particle) => ParticleManager.PlayParticleBySelf(particle, Node)?.LocalPosition = Vector3.Zero;

    /// <summary>An effect with a clip of its own, as fast as the attack that plays now.</summary>
    [Operation]
    public void PlayAnimParticle(Template particle) {
        var pool = ObjectPool.GetInstance();
        if (pool.GetObj(particle.Name, Node.Position, Node.Rotation) is not { } effect) return;
        var own = effect.GetBelow<Animator>();
        if (anim is not null) own?.SetFloat("AtkSpd", anim.Current().Speed);
        Tween.Timer(this, ExTools.GetAnimLength(own, particle.Name)).OnComplete(() => {
            if (effect.Alive()) pool.RecycleObj(effect);
        });
    }

    [Operation] public void PlayEnemySound(string soundPath) => MusicManager.PlaySoundA(soundPath);
    [Operation] public void ShotAllBullets(string args) => Node.GetAbove<BulletDrawer>()?.ShotAllBullets(args);
    [Operation] public void SetInHard() => player?.SetInHard();
    [Operation] public void BeginRotateAttack() => player?.Get<BobbyKit>()?.BeginRotateAttack();
    [Operation] public void BeginSprint() => player?.Get<BobbyKit>()?.BeginSprint();
    [Operation] public void UseRage(float mult) => player?.Get<BobbyKit>()?.UseRage(mult);
    [Operation] public void SkillAddShield() => player?.Get<BobbyKit>()?.SkillAddShield();
}
