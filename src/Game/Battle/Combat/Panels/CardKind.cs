namespace Lanternwood.Game;

/// <summary>Whether an id on a card or in a description names a skill or a prop.</summary>
public enum CardKind { Skill = 2, Prop = 3 }
