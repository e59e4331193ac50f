namespace Lanternwood.Game;

// Poison, fire, ice and thunder. They hurt the hero by the room's strength, not by whoever brought them.
partial class CharacterBase {
    private const float PoisonScale = 0.1f;
    private const float FireScale = 0.06f;
    private const float IceScale = 0.2f;
    private const float ThunderScale = 0.2f;
    private const float ThunderReach = 8;
    private const float BallSwordInterval = 0.1f;

    private readonly Dictionary<ElementAttribute, float> lastBuffCosion = [];

    /// <summary>Lays one element on the fighter.</summary>
    public void PropertyDamage(ElementAttribute bulletAttribute, float damageScale) {
        switch (bulletAttribute) {
            case ElementAttribute.POISON: AdditionTrigger(new(AdditionType.Poison, damageScale, 10) { unitDuration = 1 }); break;
            case ElementAttribute.FIRE: AdditionTrigger(new(AdditionType.Fire, damageScale, 2) { unitDuration = 0.4f }); break;
            case ElementAttribute.ICE:
                TakeIceDamage(damageScale);
                AdditionTrigger(new(AdditionType.IceSpeedDown, 0, 1));
                break;
            case ElementAttribute.THUNDER: TakeThunderDamage(damageScale, ThunderReach); break;
        }
    }

    /// <summary>The elements of a shot.</summary>
    public void PropertyDamage(List<ElementAttribute> bulletAttributes) {
        if (!Node.ActiveInTree) return;
        foreach (var element in bulletAttributes) PropertyDamage(element, UsualScale(element));
    }

    /// <summary>The share of the attack value that one hit or tick of an element deals.</summary>
    public static float UsualScale(ElementAttribute element) => element switch {
        ElementAttribute.POISON => PoisonScale,
        ElementAttribute.FIRE => FireScale,
        ElementAttribute.ICE => IceScale,
        _ => ThunderScale,
    };

    public virtual void TakeFireDamage(float scale) => TakePropertyDamage(ElementAttribute.FIRE, scale * fire_defense);
    public virtual void TakePoisonDamage(float scale) => TakePropertyDamage(ElementAttribute.POISON, scale * posion_defense);
    public virtual void TakeIceDamage(float scale) => TakePropertyDamage(ElementAttribute.ICE, scale * ice_defense);
    public virtual void TakeThunderDamage(float scale, float dis) => TakePropertyDamage(ElementAttribute.THUNDER, scale * thunder_defense);

    private void TakePropertyDamage(ElementAttribute element, float scale) {
        var hit = new DamageInfo(RoomAttack(), isCrash: false) { attribute = element, attributePersistence = true };
        hit.ChangeDamageByScale(scale);
        TakeDamage(hit);
    }

    private static int RoomAttack() {
        var level = LevelManager.instance;
        if (level.IsEndless) return EndlessManager.GetBaseData(level.Level).atk;
        return StaticGroup<ChapterTableInfo>.GetStaticInfoById(level.chapter)?.atk.ElementAtOrDefault((int)level.curSchemaType) ?? 0;
    }

    /// <summary>A sword or ball that circles the hero touches its victim many times; one touch in a while counts.</summary>
    public virtual void BallSwordDamage(DamageInfo info) {
        if (lastBuffCosion.TryGetValue(info.attribute, out float last) && Time.Now - last < BallSwordInterval) return;
        lastBuffCosion[info.attribute] = Time.Now;
        TakeDamage(info);
        PropertyDamage([info.attribute]);
    }
}
