namespace Lanternwood.Game;

// How it comes into the room. Only the figure does: the enemy itself is there, and may hit and be hit, all the while.
partial class CharacterEnemy {
    /// <summary>The layer of its clips that plays this, and how long they show nothing at first.</summary>
    private const int EntranceLayer = 1;
    private const float Unseen = 0.5f;
    private const float BarTime = 0.2f, FallTime = 0.3f, Quake = 1.6f;

    /// <summary>Pops out of a puff so many seconds from now. A lord of the wood who opens a room comes down from above.</summary>
    public void Enter(float later, bool opensRoom) {
        bool falls = opensRoom && data.type == EnemyType.Boss;
        string clip = falls ? "Descend" : "Appear";
        if (anim is null || !anim.HasState(clip, EntranceLayer)) return;
        anim.Play(clip, EntranceLayer, MathF.Max(Unseen - later, 0) / anim.LengthOf(clip));
        if (hpBarBind is { Node: var bar }) {
            bar.LocalScale = new(0.01f);
            Tween.Scale(bar, 1, BarTime).Ease(Ease.OutBack).Delay(later + BarTime);
        }
        if (falls) {
            ParticleManager.PlayParticle("fx_npc_Descend", Node.Position, Quaternion.Identity);
            Tween.Timer(this, later + FallTime).OnComplete(Land);
        }
        else if (later > 0) Tween.Timer(this, later).OnComplete(Puff);
        else Puff();
    }

    private void Puff() {
        if (Gone || isDead) return;
        ParticleManager.PlayParticle("fx_npc_Appear", Node.Position, Quaternion.Identity);
        MusicManager.PlaySoundA("Sound/sound_appear");
    }

    private void Land() {
        if (Gone || isDead) return;
        ParticleManager.PlayParticle("fx_npc_Land", Node.Position, Quaternion.Identity);
        MusicManager.PlaySoundA("Sound/sound_boss");
        Camera.Main?.Node.Get<CameraAdjust>()?.Shake(Quake);
    }
}
