namespace Lanternwood.Game;

/// <summary>The list that a cell belongs to, which decides when it can be tapped and when it is greyed.</summary>
public enum EquipListKind { Chooser = 1, Merge, Bag, Dismantle, Pick }
