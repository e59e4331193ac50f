namespace Lanternwood.Game;

/// <summary>What can stand on the floor of a room, to be touched.</summary>
public enum FloorEvent { None, QuestionMark, Chest, Fairy, HealFairy }
