namespace Lanternwood.Game;

/// <summary>
/// A sword, ball or hammer that hurts every enemy it touches. One that circles the hero slides along its local x: outwards while he
/// walks, inwards while he stands.
/// </summary>
public sealed class BallSwordSkillBase : Component {
    [Authored] public float minPosition, maxPosition;
    /// <summary>How far it slides in a physics step.</summary>
    [Authored] public float dic = 0.1f;
    /// <summary>It slides outwards while the hero stands instead.</summary>
    [Authored] public bool isWalkFar;
    /// <summary>A release goes out to <see cref="tempMaxPosition"/> and back in <see cref="skillTime"/> seconds.</summary>
    [Authored] public float skillTime = 1, tempMaxPosition;

    public ElementAttribute elementAttribute;
    public int damage;
    public CharacterBase? souce;
    public BallSwordType type = BallSwordType.Circling;
    /// <summary>A release runs; it is on its way out.</summary>
    public bool isInSkill, isOut;
    /// <summary>Units a second of the running release.</summary>
    public float tempSpeed;

    /// <summary>The damage as a share of the fighter's attack, which changes in a run.</summary>
    private float share;

    private float Distance => MathF.Abs(Node.LocalPosition.X);

    public void InitAttribute(ElementAttribute bulletAttribute, CharacterBase souce, int damage, float rate, BallSwordType type) {
        elementAttribute = bulletAttribute;
        this.souce = souce;
        share = damage * rate / Math.Max(souce.damageValueInfo.finalValue, 1);
        this.type = type;
    }

    [Operation]
    public void ReleaseSkill() {
        isInSkill = true;
        isOut = true;
        tempSpeed = (tempMaxPosition - Distance + tempMaxPosition - minPosition) / skillTime;
    }

    protected override void OnStep() {
        if (type != BallSwordType.Circling || !souce.Alive()) return;
        if (!isInSkill) {
            Slide(isOutwards: souce.isWalk != isWalkFar, maxPosition, dic);
            return;
        }
        Slide(isOut, tempMaxPosition, tempSpeed * Time.StepLength);
        if (isOut) isOut = Distance < tempMaxPosition;
        else isInSkill = Distance > minPosition;
    }

    private void Slide(bool isOutwards, float limit, float step) {
        if (isOutwards ? Distance >= limit : Distance <= minPosition) return;
        Node.LocalPosition += Vector3.UnitX * (MathF.Sign(Node.LocalPosition.X) * (isOutwards ? step : -step));
    }

    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag != "Enemy" || !souce.Alive()) return;
        damage = Space.Round(share * souce.damageValueInfo.finalValue);
        // 0 would stand for the source's whole attack value.
        var hit = souce.GetDamage(attribute: elementAttribute, damage: Math.Max(damage, 1)).RollAs(DamageSource.Hero);
        hit.isCrash = true;
        other.Node.Get<CharacterBase>()?.BallSwordDamage(hit);
    }
}
