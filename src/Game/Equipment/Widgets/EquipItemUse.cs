namespace Lanternwood.Game;

/// <summary>Where an <see cref="EquipItem"/> stands.</summary>
public enum EquipItemUse { WornSlot = 1, BoxCard, Detail, Icon }
