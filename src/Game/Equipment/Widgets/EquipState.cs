namespace Lanternwood.Game;

public enum EquipState { None, Select }
