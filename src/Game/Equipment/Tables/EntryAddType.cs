namespace Lanternwood.Game;

/// <summary>Whether an entry adds a whole number or a rate.</summary>
public enum EntryAddType { Flat = 1, Rate }
