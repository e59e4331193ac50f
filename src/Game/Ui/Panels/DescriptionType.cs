namespace Lanternwood.Game;

/// <summary>What the id given to the description pop-up stands for.</summary>
public enum DescriptionType { Skill = 2, Prop = 3, Material = 5, Equipment = 6 }
