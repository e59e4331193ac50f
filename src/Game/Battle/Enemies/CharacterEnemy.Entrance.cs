namespace Lanternwood.Game;

// The entrance animation, and the effects of a boss's death. The enemy can be hit at once, but hurts nobody before it is seen.
partial class CharacterEnemy {
    /// <summary>The layer of its clips that plays this, and how long they show nothing at first.</summary>
    private const int EntranceLayer = 1;
    private const float HiddenTime = 0.5f;
    private const float BarTime = 0.2f, FallTime = 0.3f, LandingShake = 1.6f;

    private float seenFrom;

    /// <summary>Seconds until its entrance shows it.</summary>
    public float UnseenTime => seenFrom - Time.Now;
    public bool IsUnseen => UnseenTime > 0 || !Node.Active;

    /// <summary>Pops out of a puff so many seconds from now. A boss of the first wave drops from above instead.</summary>
    public void Enter(float delay, bool opensRoom) {
        bool falls = opensRoom && data.type == EnemyType.Boss;
        string clip = falls ? "Descend" : "Appear";
        if (anim is null || !anim.HasState(clip, EntranceLayer)) return;
        seenFrom = Time.Now + delay + (falls ? FallTime : 0);
        anim.Play(clip, EntranceLayer, MathF.Max(HiddenTime - delay, 0) / anim.LengthOf(clip));
        if (hpBarBind is { Node: var bar }) {
            bar.LocalScale = new(0.01f);
            Tween.Scale(bar, 1, BarTime).Ease(Ease.OutBack).Delay(delay + BarTime);
        }
        if (falls) {
            ParticleManager.PlayParticle("fx_npc_Descend", Node.Position, Quaternion.Identity);
            Tween.Timer(UntilGone, delay + FallTime).OnComplete(Land);
        }
        else if (delay > 0) Tween.Timer(UntilGone, delay).OnComplete(Puff);
        else Puff();
    }

    /// <summary>Comes back from where it had vanished to. Its clip takes a moment to show it.</summary>
    internal void Surface(string clip) {
        const float showTime = 0.15f;
        Node.Active = true;
        if (isDead) return;
        seenFrom = Time.Now + showTime;
        FaceToTarget();
        anim?.Play(clip);
    }

    private void Puff() {
        if (Gone || isDead) return;
        ParticleManager.PlayParticle("fx_npc_Appear", Node.Position, Quaternion.Identity);
        MusicManager.PlaySoundA("Sound/sound_appear");
    }

    /// <summary>A boss leaves as loudly as it came: light breaks out of it while it falls, then it bursts.</summary>
    private void ShowBossDeath() {
        const float BurstDelay = 1.25f;
        ParticleManager.PlayParticle("fx_npc_BossDeath", Node.Position, Quaternion.Identity);
        Camera.Main?.Node.Get<CameraAdjust>()?.Shake(LandingShake);
        Tween.Timer(UntilGone, BurstDelay).OnComplete(static () => {
            MusicManager.PlaySoundA("Sound/sound_boss");
            Camera.Main?.Node.Get<CameraAdjust>()?.Shake(LandingShake);
        });
    }

    private void Land() {
        if (Gone || isDead) return;
        ParticleManager.PlayParticle("fx_npc_Land", Node.Position, Quaternion.Identity);
        MusicManager.PlaySoundA("Sound/sound_boss");
        Camera.Main?.Node.Get<CameraAdjust>()?.Shake(LandingShake);
    }
}
