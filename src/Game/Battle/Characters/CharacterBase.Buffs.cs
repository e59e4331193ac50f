namespace Lanternwood.Game;

// Buffs, elements and shields.
partial class CharacterBase {
    /// <summary>The door through which all buffs come. Refused while the fighter carries one that rules it out.</summary>
    public virtual void AdditionTrigger(AdditionInfo Info) { }
    public virtual void PersistentBuff(AdditionInfo buffInfo, NpcEffectType? npcEffectType = null, Action? onAddNew = null) { }
    public bool ContainsBuff(AdditionType buffType) => ContainsBuff(buffType, out _);
    public bool ContainsBuff(AdditionType buffType, out int index) => (index = buffs.FindIndex(b => b.additionType == buffType)) >= 0;
    public void StopPersistentBuff(AdditionType additionBuff) { }
    public void PropertyDamage(ElementAttribute bulletAttribute, float damageScale) { }
    public void PropertyDamage(List<ElementAttribute> bulletAttributes) { }
    public virtual void TakeFireDamage(float scale) { }
    public virtual void TakePoisonDamage(float scale) { }
    public virtual void TakeIceDamage(float scale) { }
    public virtual void TakeThunderDamage(float scale, float dis) { }
    public virtual void BallSwordDamage(DamageInfo info) { }
    public virtual void Vertigo(float duration) { }
}
