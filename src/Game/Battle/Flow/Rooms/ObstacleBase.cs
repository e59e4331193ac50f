using static Lanternwood.Game.SkillsAndProps;

namespace Lanternwood.Game;

/// <summary>A trap on the floor. It hurts the hero who stands in it, once in a while.</summary>
public sealed class ObstacleBase : Component {
    [Authored] public ObstacleType obstacleType = ObstacleType.Sunkens;
    /// <summary>Of a saw, in degrees a second of physics steps.</summary>
    public float rotateSpeed = 100;
    public float lastDamageTime = Time.Never;
    /// <summary>Seconds between two hits.</summary>
    [Authored] public float damageCd = 1;
    /// <summary>Seconds from one side to the other.</summary>
    [Authored] public float moveTime = 3;
    /// <summary>One unit of the groove that a gliding trap runs in.</summary>
    [Authored] public Node? groove;

    protected override void OnStart() {
        rotateSpeed = -100;
        if (obstacleType != ObstacleType.Sunkens) Glide(Node.LocalPosition.X);
    }

    private void Glide(float x) {
        if (groove is not null) {
            groove.SetParent(Node.Parent);
            groove.LocalPosition = Node.LocalPosition with { X = 0 };
            groove.LocalScale *= new Vector3(MathF.Abs(x) * 2, 1, 1);
        }
        if (obstacleType == ObstacleType.ChiLunEffect && x > 0 && Node.Child(0) is { } blade)
            blade.Euler = blade.LocalPosition - new Vector3(0, 0, 180);
        Tween.Sequence(this)
            .Append(Tween.LocalPosition(Node, Axis.X, -x, moveTime).Ease(Ease.Linear)).Call(TurnBack)
            .Append(Tween.LocalPosition(Node, Axis.X, x, moveTime).Ease(Ease.Linear)).Call(TurnBack).Repeat();
    }

    private void TurnBack() {
        if (obstacleType == ObstacleType.ChiLunEffect) Node.Turn(0, 0, -180);
        else rotateSpeed = -rotateSpeed;
    }

    protected override void OnFrame() {
        if (obstacleType == ObstacleType.ElectricSaw) Node.Turn(0, rotateSpeed * Time.StepLength, 0);
    }

    protected override void OnTriggerStay(Collider other) {
        if (other.Node.Tag != "Player" || Time.Now - lastDamageTime < damageCd || other.Node.Get<CharacterBase>() is not { } hero) return;
        var kind = obstacleType switch {
            ObstacleType.ElectricSaw => DamageSource.ElectricSaw,
            ObstacleType.Sunkens => DamageSource.Sunkens,
            _ => DamageSource.None,
        };
        var hit = new DamageInfo(GameManager.instance.trapDamage, sourceType: kind);
        if (Has(Skill_Type.SEE_THROUGH)) hit.ChangeDamageByScale(SkillTableInfo.Of(Skill_Type.SEE_THROUGH)?.basis ?? 1);
        if (Has(Prop_Item.洞察小)) hit.ChangeDamageByScale(PropInfo.Of(Prop_Item.洞察小)?.basis ?? 1);
        hero.TakeDamage(hit, false);
        lastDamageTime = Time.Now;
    }

    protected override void OnDestroyed() => Tweens.Kill(this);
}
