namespace Lanternwood.Game;

// Bobby's temper, and the shield it gives him.
partial class CharacterPlayer {
    private const float FullRage = 100, RagePerSecond = 10, RageOfWhirl = 66.7f;
    private const uint EnemyMask = 1u << BattleLayers.Enemy | 1u << BattleLayers.Fly;

    private void FeelRage() {
        if (!isInRage) AddRageValue(RagePerSecond * Time.Delta * addRageMult);
        else if (isRotate) {
            AddRageValue(-RageOfWhirl * Time.Delta * rotateAttackExpendMult * rageSkillExpendMult);
            if (curRageValue <= 0) AtkEnd();
        }
        else if (curRageValue < FullRage) AddRageValue(-RagePerSecond * Time.Delta);
    }

    /// <summary>Fills up until it is full, then only empties until nothing is left.</summary>
    public void AddRageValue(float value) {
        if (isInRage ? value > 0 : value < 0) return;
        curRageValue = Math.Clamp(curRageValue + value, 0, FullRage);
        isInRage = isInRage ? curRageValue > 0 : curRageValue >= FullRage;
        hpController?.SetInRange(isInRage);
        hpController?.UpdateRageValue(curRageValue / maxRageValue);
    }

    // His whirl and his charge are still to come.
    public void BeginRotateAttack() { }
    public void BeginSprint() { }

    public void UseRage(float mult) => AddRageValue(-maxRageValue * rageSkillExpendMult * mult);

    public void SkillAddShield() {
        if (!Has(Skill_Type.Protect)) return;
        float share = Basis(Skill_Type.Protect);
        Action? burst = Has(Skill_Type.DisciplinePower) ? () => BurstShield(Basis(Skill_Type.DisciplinePower) * share) : null;
        AdditionTrigger(new(AdditionType.BobbyShield, share) { objectArgs = burst });
        if (Has(Skill_Type.PiousPower)) ReplyHp(Space.Round(Basis(Skill_Type.PiousPower) * maxHp), true);
        if (Has(Skill_Type.ThornsPower)) AdditionTrigger(new(AdditionType.ThornsUp, Basis(Skill_Type.ThornsPower), 20));
    }

    private void BurstShield(float scale) {
        var center = Node.Position.Flat(1);
        ParticleManager.PlayParticle("IceShieldPush", center, Node.Rotation);
        foreach (var found in ExTools.SectorRayCast(135, EnemyMask, center, Node.Rotation, 180, 9))
            found.Node.Get<CharacterBase>()?.TakeDamage(GetDamage(false, ElementAttribute.NULL, Space.Round(scale * maxHp)));
    }
}
