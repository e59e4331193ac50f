namespace Lanternwood.Game;

/// <summary>The figures that a hero starts an ordinary run with.</summary>
public readonly record struct HeroStats(int Health, int Attack, int Defence) {
    public static HeroStats Of(PlayerRole hero) {
        var row = RoleDataInfo.Of(hero)!;
        var worn = EquipManager.instance.GetUserEquipEffect();
        var entries = EquipManager.instance.GetUserEquipEntry();
        var growth = RoleAttributeUpManager.instance.GetRoleUpAttributeNum(hero);
        int health = row.hp + (int)row.TalentBonus(TalentType.HP) + worn[EquipType.生命].effect_i + entries[EquipEffect.生命].effect_i;
        int attack = (int)row.atk + (int)row.TalentBonus(TalentType.ATK) + worn[EquipType.攻击].effect_i + entries[EquipEffect.攻击].effect_i;
        return new(
            Raised(health, EquipEffect.生命百分比增加) + growth[RoleUpAttribute.生命],
            Raised(attack, EquipEffect.攻击百分比增加) + growth[RoleUpAttribute.攻击],
            (int)row.TalentBonus(TalentType.DEF) + entries[EquipEffect.防御].effect_i + growth[RoleUpAttribute.防御]);

        int Raised(int sum, EquipEffect rate) => sum + (int)MathF.Round(sum * entries[rate].effect_f);
    }
}
