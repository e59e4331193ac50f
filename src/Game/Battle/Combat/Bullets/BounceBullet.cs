namespace Lanternwood.Game;

/// <summary>A trap of the room: runs around for ever and bounces off everything but fighters.</summary>
public sealed class BounceBullet : BulletBase {
    private const float ShareOfHealth = 0.08f, Height = 0.8f;

    protected override void OnEnabled() {
        base.OnEnabled();
        // Low enough for rocks to stop it.
        Node.Position = Node.Position.Flat(Height);
        // The room puts it down on its side.
        Node.Rotation = Space.LookRotation(Node.Forward)!.Value;
    }

    protected override void OnStep() => Node.Position += Node.Forward * (speed * Time.Delta);

    public override void HitEvent(in Contact collision) {
        if (collision.Node.Get<CharacterBase>() is not { } fighter) {
            ReflectAt(collision);
            return;
        }
        finalDamageInfo.damage = (int)(GameManager.instance.player.baseMaxHp * ShareOfHealth);
        fighter.TakeDamage(finalDamageInfo);
    }
}
