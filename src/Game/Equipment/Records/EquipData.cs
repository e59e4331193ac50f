namespace Lanternwood.Game;

/// <summary>One piece of equipment.</summary>
[SavedAs("EquipData")]
public sealed class EquipData : DynamicInfo<EquipInfo> {
    private const float GainPerLevel = 0.2f;

    /// <summary>Written through <see cref="Lv"/>.</summary>
    public int lv = 1;
    public int breakNum;
    /// <summary>Locked pieces are not offered for merging, dismantling or feeding.</summary>
    public bool isLock;
    public bool isEquip;
    public int attributeValue;
    public List<EntryData> effect = [];
    /// <summary>How often it was reforged.</summary>
    public int resetNum;

    public int Lv {
        get => lv;
        set {
            lv = value;
            attributeValue = (int)((lv * GainPerLevel + 1) * StaticInfo.attribute);
        }
    }

    public int BreakNum { get => breakNum; set => breakNum = value; }
    /// <summary>The player has put something into it.</summary>
    public bool IsGrown => lv > 1 || breakNum > 0;
    public string Name => StaticInfo.Name;
    public string Description => StaticInfo.Description;
    public string QualityName => StaticInfo.QualityName;

    /// <summary>The gain shown for the next level; -1 at the level cap.</summary>
    public int NextAttributeValue() => lv < EquipManager.instance.GetEquipMaxLv(this) ? (int)(StaticInfo.attribute * GainPerLevel) : -1;

    /// <summary>1 stone for the first 3 reforges, 2 for the next 6, 3 for the next 9, and so on.</summary>
    public int NextResetNeedStoneNum() {
        int stones = 1;
        while (3L * stones * (stones + 1) / 2 <= resetNum) stones++;
        return stones;
    }

    /// <summary>Takes over the level, entries and reforge count of the piece that it replaces.</summary>
    public void Inherit(EquipData old) {
        Lv = old.lv;
        effect = [.. old.effect];
        resetNum = old.resetNum;
    }

    public override bool MethodForLoad(string text) {
        if (!base.MethodForLoad(text)) return false;
        // Init logs an entry whose row has left the table.
        effect.RemoveAll(static entry => entry is null || !entry.Init(entry.__intId));
        return true;
    }
}
