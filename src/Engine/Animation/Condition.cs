namespace Lanternwood.Engine;

internal readonly record struct Condition(int Parameter, Comparison Comparison, float Value = 0);
