namespace Lanternwood.Bot;

/// <summary>What decides a fight: health, attack, and what is subtracted from a shot and from a touch.</summary>
public readonly record struct HeroStrength(int Health, int Attack, int ShotDefence, int TouchDefence) {
    public static HeroStrength Of(CharacterPlayer hero) => new(hero.maxHp, hero.damageValueInfo.finalValue, hero.def + hero.def_bullet, hero.def + hero.def_collision);

    public override string ToString() => $"health {Health}, attack {Attack}, defence {ShotDefence}/{TouchDefence}";
}
