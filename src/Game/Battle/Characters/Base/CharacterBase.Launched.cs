namespace Lanternwood.Game;

// Buffs that set something off at once. Comets, bolts and rings come with the skills that throw them.
partial class CharacterBase {
    /// <summary>Pulls the fighter to a point.</summary>
    public virtual void Drag(AdditionInfo buffInfo) {
        float dragSpeed = buffInfo.damageScaleAndDuration.damageScale;
        if (isUnMove || dragSpeed <= 0 || ContainsBuff(buffInfo.additionType) || buffInfo.objectArgs is not Vector3 point) return;
        PersistentBuff(buffInfo);
        var from = Node.Position;
        var displacement = point.Flat() + Space.Normalize(from.Flat() - point.Flat()) * 0.1f - from;
        var velocity = Space.Normalize(displacement) * dragSpeed;
        Tween.Timer(Node, displacement.Length() / dragSpeed).InSteps().OnUpdate(() => Node.Position += velocity * Time.StepLength);
    }

    public virtual void Comet(AdditionInfo buffInfo) { }
    public virtual void RangeThunder(float range, float radius, int precision, bool beVertigo, AdditionInfo buffInfo) { }
    public virtual void Diffuse(int precision, AdditionInfo additionInfo) { }

    /// <summary>The thunder card by its level.</summary>
    private void RangeThunder(AdditionInfo info) {
        if (info.level is 1 or 2) RangeThunder(10, 20, 3, info.level == 2, info);
        else if (info.level is 3 or 4) RangeThunder(10, 30, 3, true, info);
        else if (info.level == 5) RangeThunder(60, 45, 20, true, info);
    }
}
