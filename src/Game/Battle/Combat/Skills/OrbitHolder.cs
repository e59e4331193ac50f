namespace Lanternwood.Game;

/// <summary>Which of the hero's children holds something that circles him.</summary>
public enum OrbitHolder { Swords, Balls }
