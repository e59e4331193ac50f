namespace Lanternwood.Game;

/// <summary>Whether the chooser fills an empty slot or replaces the worn piece.</summary>
public enum ChooserMode { Equip, Replace }
