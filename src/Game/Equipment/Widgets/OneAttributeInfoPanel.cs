namespace Lanternwood.Game;

/// <summary>One of the twelve lines of a hero's attribute list.</summary>
public sealed class OneAttributeInfoPanel : Component {
    private const float BasicDodge = 0.05f;

    private static readonly EquipEffect[] lines = [
        EquipEffect.雷伤害, EquipEffect.毒伤害, EquipEffect.火伤害, EquipEffect.冰伤害, EquipEffect.飞行伤害加成, EquipEffect.地面伤害加成,
        EquipEffect.子弹防御, EquipEffect.碰撞防御, EquipEffect.爆头, EquipEffect.暴击伤害, EquipEffect.暴击, EquipEffect.闪避,
    ];

    [Authored] public Text txt_Name = null!, txt_Num = null!;

    public void Init(int index, PlayerRole _playerRole) {
        if (index < 0 || index >= lines.Length) return;
        var effect = lines[index];
        var entries = EquipManager.instance.GetUserEquipEntry()[effect];
        txt_Name.Value = ("equip_entry_" + (int)effect).ToText("").Trim();
        txt_Num.Value = effect switch {
            EquipEffect.飞行伤害加成 => Flat(EquipType.飞行单位加成),
            EquipEffect.地面伤害加成 => Flat(EquipType.地面单位加成),
            EquipEffect.子弹防御 => Flat(EquipType.子弹防御),
            EquipEffect.碰撞防御 => Flat(EquipType.碰撞防御),
            EquipEffect.暴击 => EquipLooks.Percent((RoleDataInfo.Of(_playerRole)?.crit ?? 0) + entries.effect_f),
            EquipEffect.闪避 => EquipLooks.Percent(entries.effect_f + BasicDodge),
            _ => EquipLooks.Percent(entries.effect_f),
        };

        string Flat(EquipType type) => "+" + (EquipManager.instance.GetUserEquipEffect()[type].effect_i + entries.effect_i);
    }
}
