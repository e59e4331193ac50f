namespace Lanternwood.Game;

/// <summary>Attacks that need no bullet: blows, spins and pushes around an enemy.</summary>
internal sealed class Blows(CharacterEnemy enemy) {
    /// <summary>Under this name the running spin is kept.</summary>
    public const string SpinKey = "RotateAttackTween";

    private const uint HeroMask = 1 << BattleLayers.Player;
    private const float Height = 1, AllAround = 180, RaysPerDegree = 1.5f, RingScalePerRadius = 0.125f;

    private Node Node => enemy.Node;

    /// <summary>Goes after the hero. If it hurts, it flings him away.</summary>
    public void Spin(float duration, float radius, float pace, bool isBeat) {
        enemy.anim?.SetBool("IsAttacking", true);
        var spin = Tween.Timer(enemy.UntilStopped, duration).InSteps();
        enemy.tDic[SpinKey] = spin;
        // A ring that hurts shows its true reach.
        if (PlayDuring(spin, "Revolve", 5.5f) is { } ring && isBeat) ExTools.SetParticleSize(ring, radius * RingScalePerRadius);
        spin.OnUpdate(() => {
            enemy.FaceToTarget();
            enemy.StepForward(pace);
            if (isBeat && HeroInSector(Node.Position, AllAround, radius) is { } hero) Fling(hero);
        }).OnComplete(() => {
            enemy.AtkEnd();
            enemy.Stop();
        });
    }

    private void Fling(CharacterPlayer hero) {
        const float distance = 8, speed = 40, time = 0.5f;
        if (hero.TakeDamage(enemy.GetDamage().RollAs(DamageSource.Collision)) <= 0 || hero.isDead) return;
        var landing = hero.Node.Position + Space.Normalize(hero.Node.Position - Node.Position) * distance;
        hero.AdditionTrigger(new(AdditionType.Drag, speed, time) { objectArgs = landing });
    }

    /// <summary>A ring around it that hurts in every step, and may grow.</summary>
    public void Ring(float radius, float duration, float addRadiusSpeed, string particleName) {
        var ring = Tween.Timer(enemy.UntilStopped, duration).InSteps();
        var effect = PlayDuring(ring, particleName, 4);
        float scale = 1;
        ring.OnUpdate(() => {
            if (scale != radius * RingScalePerRadius && effect.Alive()) {
                scale = radius * RingScalePerRadius;
                ExTools.SetParticleSize(effect, scale);
            }
            Strike(Node.Position, AllAround, radius);
            radius += addRadiusSpeed * Time.StepLength;
        });
    }

    /// <summary>Shows an effect around its body for as long as a tween runs.</summary>
    private Node? PlayDuring(Tween tween, string effectName, float largestAxis) {
        if (ParticleManager.PlayParticleBySelf(effectName, Node) is not { } effect) return null;
        enemy.SetParticleSizeByBase(effect, largestAxis, ParticlePosType.Center);
        tween.OnKill(() => {
            if (effect.Alive()) ExTools.StopParticles(effect);
        });
        return effect;
    }

    /// <summary>Hurts the hero if he stands in this sector before the enemy.</summary>
    public void Strike(Vector3 origin, float halfAngle, float reach) =>
        HeroInSector(origin, halfAngle, reach)?.TakeDamage(enemy.GetDamage().RollAs(DamageSource.Collision));

    private CharacterPlayer? HeroInSector(Vector3 origin, float halfAngle, float reach) {
        int precision = Space.Round(halfAngle * RaysPerDegree);
        foreach (var found in ExTools.SectorRayCast(precision, HeroMask, origin.Flat(Height), Node.Rotation, halfAngle, reach)) {
            if (found.Node.Get<CharacterPlayer>() is { } hero) return hero;
        }
        return null;
    }

    public void Push(float range) {
        const string pushKey = "Drag";
        const float pushTime = 0.15f, pushSpeed = 20;
        foreach (var found in ExTools.SectorRayCast(135, HeroMask, Node.Position.Flat(2), Node.Rotation, AllAround, range)) {
            if (found.Node.Get<CharacterBase>() is not { Node: var pushed } fighter) continue;
            var step = Space.Normalize(pushed.Position - Node.Position).Flat() * (pushSpeed * Time.StepLength);
            fighter.tDic.GetValueOrDefault(pushKey).Kill();
            fighter.tDic[pushKey] = Tween.Timer(fighter.UntilStopped, pushTime).InSteps().OnUpdate(() => pushed.Position += step);
        }
    }
}
