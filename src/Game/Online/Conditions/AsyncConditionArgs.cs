namespace Lanternwood.Game;

/// <summary>One test against a server's list, and the first and last character that it takes up in its expression.</summary>
public sealed record AsyncConditionArgs(int startIndex, int endIndex, string leftValue, string rightValue);
