namespace Lanternwood.Game;

/// <summary>What is left of an enemy after <see cref="CharacterEnemy.SelfDestruct"/>. If the hero leaves the room, it doesn't explode.</summary>
internal sealed class Bomb(CharacterEnemy enemy, float fuse, float range, string explosion) {
    private const int RingPoints = 30, RingMaterial = 1, ColourLayer = 1;
    private const float RingHeight = 2, ClipLead = 0.1f, CorpseTime = 0.5f;
    private const string ExplodeClip = "Explode";

    private Line ring = null!;
    private DamageInfo hit;

    public void Arm(DamageInfo damage) {
        hit = damage;
        enemy.anim?.Play("Explosive Red", ColourLayer);
        ring = Templates.Load("Effect/Enemy/BlastRing")!.Make(enemy.Node).Get<Line>()!;
        ring.Material = GameManager.instance.lrs[RingMaterial];
        ring.Node.Find("mark")?.LocalScale = new(range);
        DrawRing();
        if (ExTools.GetAnimClipByName(enemy.anim, ExplodeClip) is { Loop: true }) Chase();
        else Stand();
    }

    private void Chase() {
        enemy.anim!.Play(ExplodeClip);
        enemy.collider.Enabled = true;
        enemy.Get<Agent>()?.Enabled = true;
        Tween.Timer(enemy.UntilGone, fuse).InSteps().OnUpdate(() => {
            DrawRing();
            if (enemy.TargetPlayer is { } hero) enemy.mover?.FollowWith(hero.Node.Position);
        }).OnComplete(() => {
            enemy.Stop();
            enemy.anim.Play("NormalColor", ColourLayer);
            Explode(enemy.Node.Position);
        });
    }

    private void Stand() {
        var place = enemy.Node.Position;
        Tween.Timer(enemy.UntilGone, fuse).OnComplete(() => {
            enemy.anim?.Play(ExplodeClip);
            enemy.anim?.Play("NormalColor", ColourLayer);
            Tween.Timer(enemy.UntilGone, ExTools.GetAnimLength(enemy.anim, ExplodeClip) - ClipLead).InSteps().OnComplete(() => Explode(place));
        });
    }

    private void DrawRing() {
        ring.Points.Clear();
        for (int i = 0; i < RingPoints; i++) ring.Points.Add(enemy.Node.Position.Flat(RingHeight) + Space.Heading(360f / RingPoints * i) * range);
    }

    private void Explode(Vector3 place) {
        if (ObjectPool.GetInstance().GetObj(explosion, place, Quaternion.Identity)?.Get<ExplosionBase>() is { } blast) {
            blast.soundType = BlastSound.Bang;
            blast.FinalDamageInfo = hit;
            blast.sphereCollider?.Radius = range + ring.EndWidth;
        }
        ring.Enabled = false;
        ring.Node.Active = false;
        enemy.model?.Active = false;
        enemy.collider.Enabled = false;
        Tween.Timer(enemy.UntilStopped, CorpseTime).OnComplete(enemy.Node.DestroyNow);
    }
}
