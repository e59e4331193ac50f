namespace Lanternwood.Game;

// Health, shield and the figures that buffs raise.
partial class CharacterBase {
    // Share of a full shield that is lost in a second.
    private const float ShieldDecay = 0.125f;

    public virtual void SetHp(int hp) {
        currentHp = Math.Min(hp, maxHp);
        DrawHealth();
    }

    /// <summary>Heals. The number shown is what was asked for.</summary>
    public virtual void ReplyHp(int replyhp, bool isAttackHp) {
        if (replyhp == 0 || isDead) return;
        currentHp = Math.Min(maxHp, currentHp + replyhp);
        DrawHealth();
        hpController?.ShowHPTxt(new(DamageKind.Heal, DamageEffect.Heal), replyhp);
    }

    private void DrawHealth() => hpController?.UpdateHealthBar(currentHp, Shield, maxHp);

    private int Shield => hpController?.curShieldValue ?? 0;

    public virtual void AddShieldValue(int value) => hpController?.ChangeShieldValue(value);

    /// <summary>A shield as a share of full health.</summary>
    public virtual void ShieldValueUp(AdditionInfo additionInfo) =>
        AddShieldValue(Space.Round(additionInfo.damageScaleAndDuration.damageScale * maxHp));

    private void DecayShield() {
        if (hpController is not { curShieldValue: >= 1 } bar) return;
        bar.ChangeShieldValue(-Math.Max(Space.Round(Time.StepLength * bar.maxShieldValue * ShieldDecay), 1));
    }

    public virtual void Dead() {
        Node.Active = true;
        hpController?.SetHPBarEnable(false);
        isDead = true;
        collider.Enabled = false;
    }

    public virtual void UpdateMaxHp() {
        if (currentHp >= maxHp) SetHp(maxHp);
        else DrawHealth();
    }

    public virtual void UpdateThorns() => thorns.finalValue = GetRateByKey("Thorns") + thorns.baseValue;
    public virtual void UpdateCritRate() => critRate.finalValue = GetRateByKey("Crit") + critRate.baseValue;

    /// <summary>Sum of a kind of bonus: "Crit", "Damage", "Thorns" or "CritMuit".</summary>
    public float GetRateByKey(string key) {
        float sum = 0;
        foreach (float bonus in buffRateListDic[key]) sum += bonus;
        return sum;
    }

    /// <summary>Sum of a kind of bonus: "AtkValueUp".</summary>
    public int GetValueByKey(string key) {
        int sum = 0;
        foreach (int bonus in buffValueListDic[key]) sum += bonus;
        return sum;
    }

    /// <summary>Sets how many hits will be blocked.</summary>
    public void SetInjureProtect(int num) {
        injureProtect = num;
        if (num == 0) PropManager.instance.PropEffect(Prop_Item.护身符);
        else this.SendEvent("RefrshPropItemShow", [Prop_Item.护身符]);
    }

    public void SetSureCrit(int num) {
        sureCrit = num;
        this.SendEvent("RefrshPropItemShow", [Prop_Item.屠龙剑]);
    }
}
