namespace Lanternwood.Game;

/// <summary>One axis of the talent chart.</summary>
/// <param name="level">Says how many of the type are learned.</param>
/// <param name="maxPos">The outer end.</param>
/// <param name="value">The marker that moves along it.</param>
public readonly record struct AbilityItem(Text level, Node maxPos, Node value, Picture? sprite);
