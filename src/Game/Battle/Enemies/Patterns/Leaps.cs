namespace Lanternwood.Game;

/// <summary>Ways of an enemy to get elsewhere without walking, and to be out of reach meanwhile.</summary>
internal sealed class Leaps(CharacterEnemy enemy) {
    /// <summary>Seconds before two enemies may come up under the hero again.</summary>
    private const float AmbushGap = 1;
    /// <summary>Seconds in which a landing strikes, before those who landed on one place push each other off the mark.</summary>
    private const float Impact = 0.06f;
    /// <summary>As wide as the blasts with which jumpers land.</summary>
    private const float JumpMarkerScale = 1.15f, BossJumpMarkerScale = 1.75f;

    /// <summary>At once, or after a marker has stood there for a time.</summary>
    public void Warp(Vector3 destination, float warnningTime) {
        if (warnningTime <= 0) {
            enemy.WarpTo(destination);
            return;
        }
        var marker = LandingMarker.Show(destination);
        Tween.Timer(enemy.UntilStopped, warnningTime).OnComplete(() => enemy.WarpTo(destination)).OnKill(() => LandingMarker.Hide(marker));
    }

    /// <summary>
    /// Is gone for a time, then plays the clip somewhere else. A marker warns for the last 0.5 s if the time is a whole number of steps.
    /// </summary>
    public void Vanish(float duration, string clip, bool toCorner = false, bool toHeroTile = false) {
        const float warning = 0.5f, markerScale = 1.3f, markerStays = 0.3f;
        var destination = NextHidingPlace(toCorner, toHeroTile);
        enemy.Node.Active = false;
        enemy.WarpTo(destination);
        Node? marker = null;
        float markerTime = duration - warning;
        bool fallsOnStep = markerTime >= 0 && MathF.Abs(MathF.IEEERemainder(markerTime, Time.StepLength)) < 1e-4f;
        if (fallsOnStep)
            Tween.Timer(enemy.UntilGone, markerTime + Time.StepLength).InSteps()
                .OnComplete(() => marker = LandingMarker.Show(enemy.Node.Position, markerScale));
        Tween.Timer(enemy.UntilGone, duration + markerStays).OnKill(() => LandingMarker.Hide(marker));
        Tween.Timer(enemy.UntilGone, duration).InSteps().OnComplete(() => enemy.Surface(clip));
    }

    private Vector3 NextHidingPlace(bool toCorner, bool toHeroTile) {
        if (toCorner) {
            var corner = LevelFloor.instance.GetPosByCorner((Corner)enemy.nextMovePos);
            enemy.nextMovePos = enemy.nextMovePos % 4 + 1;
            return corner;
        }
        var enemies = EnemyManager.instance;
        if (!toHeroTile || Time.Now - enemies.lastSkillTime <= AmbushGap || enemy.HeroTile is not { } tile) return enemy.FindPathByFloor();
        enemies.lastSkillTime = Time.Now;
        return tile.Center;
    }

    /// <summary>Rises out of reach, then vanishes.</summary>
    public void Rise(float duration, float speed, string clip, float awayTime, string landingClip) {
        Log.Message(enemy.FSMAI.curStatus.ToString());
        enemy.collider.Enabled = false;
        // The shake of a hit would hold it on the floor.
        if (enemy.model is not null) Tweens.Kill(enemy.model);
        enemy.anim?.Play(clip);
        bool hadBar = enemy.hpController is { Node.Active: true };
        enemy.hpController?.Node.Active = false;
        // Frame by frame: only whole bodies are seen between two steps.
        var rise = Tween.Timer(enemy.UntilGone, duration).OnUpdate(() => enemy.model?.LocalPosition += Vector3.UnitY * (speed * Time.Delta));
        Tween.Timer(enemy.UntilGone, duration).InSteps()
            .OnComplete(() => {
                if (!enemy.isDead) Vanish(awayTime, landingClip);
            })
            .OnKill(() => {
                rise.Kill();
                if (enemy.Gone) return;
                enemy.model?.LocalPosition = Vector3.Zero;
                if (enemy.isDead) return;
                enemy.hpController?.Node.Active = hadBar;
                enemy.collider.Enabled = true;
            });
    }

    /// <summary>Onto the hero or anywhere; the attack's clip is fitted to the jump.</summary>
    public void Jump(float duration, int attack, bool toRandomTile) {
        var destination = toRandomTile || enemy.TargetPlayer is not { } hero ? enemy.FindPathByFloor() : hero.Node.Position;
        if (duration > 0) {
            float length = ExTools.GetAnimLength(enemy.anim, "Atk" + attack);
            if (length == 0) return;
            enemy.anim!.SetFloat("AtkSpd" + attack, length / duration);
        }
        var marker = LandingMarker.Show(destination, enemy.data.type == EnemyType.Boss ? BossJumpMarkerScale : JumpMarkerScale);
        enemy.Node.LookAt(destination);
        enemy.collider.Enabled = false;
        enemy.moveT = Tween.Position(enemy.Node, destination, duration).InSteps().For(enemy.UntilGone).OnKill(() => {
            LandingMarker.Hide(marker);
            Tween.Timer(enemy.UntilGone, Impact).InSteps().OnKill(() => {
                if (!enemy.Gone && !enemy.isDying) enemy.collider.Enabled = true;
            });
        });
    }
}
