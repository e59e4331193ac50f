namespace Lanternwood.Game;

/// <summary>Goes through every enemy on its way; only the room stops it. Its collider is a trigger.</summary>
public sealed class OtherPlayerFlyBullet : BulletBase {
    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag != "Enemy") {
            Recycle();
            return;
        }
        MusicManager.PlaySoundMustPlay("Sound/sound_alibaba_hit");
        if (other.Node.Get<CharacterBase>() is not { } enemy) return;
        enemy.TakeDamage(finalDamageInfo);
        enemy.PropertyDamage(bulletAttribute);
    }
}
