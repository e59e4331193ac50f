namespace Lanternwood.Game;

/// <summary>A variable as a condition writes it: name[args].</summary>
public sealed record ConditionUnitVariableWithArgs(ConditionUnitVariable variable, string? args);
