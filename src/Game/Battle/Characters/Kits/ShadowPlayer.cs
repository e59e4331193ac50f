namespace Lanternwood.Game;

/// <summary>A shadow of the hero: waits, throws what he threw, and is gone.</summary>
public sealed class ShadowPlayer : Component {
    private const string Clip = "ShadowAtk";

    private static readonly Color darkness = new(0.16f, 0.1f, 0.32f, 0.88f);

    public Animator? anim;
    /// <summary>Called by the clip when the shadow throws.</summary>
    [Authored] public EventHolder? attackAction;
    [Authored] public Node? muzzle;
    public float spawnTime, delay, deadTime;
    public bool canPlay, canDead;

    protected override void OnCreated() {
        anim = Node.GetBelow<Animator>(inactive: true);
        Node.GetBelow<ModelView>(inactive: true)?.Tint = darkness;
    }

    protected override void OnEnabled() {
        spawnTime = Time.Now;
        delay = 0;
        deadTime = 0;
        canPlay = false;
        canDead = false;
    }

    public void PlayAttack(float atkCd, Action atkAction, float delay) {
        float length = anim?.LengthOf(Clip) ?? 0;
        anim?.SetFloat("AtkSpd", length / atkCd);
        if (attackAction is not null) {
            attackAction.uEvent.Clear();
            attackAction.uEvent.Add(atkAction);
        }
        this.delay = delay;
        deadTime = Time.Now + delay + length;
        canPlay = true;
    }

    protected override void OnStep() {
        if (canPlay && Time.Now - spawnTime >= delay) {
            canPlay = false;
            canDead = true;
            anim?.SetTrigger("Attack");
        }
        if (canDead && Time.Now > deadTime) Node.Destroy();
    }
}
