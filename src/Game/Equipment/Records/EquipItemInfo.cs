namespace Lanternwood.Game;

/// <summary>A piece of equipment yet to be made.</summary>
public sealed class EquipItemInfo {
    public int type, quality, equipLv;

    public EquipItemInfo() { }
    public EquipItemInfo(int type, int quality, int equipLv) {
        this.type = type;
        this.quality = quality;
        this.equipLv = equipLv;
    }
}
