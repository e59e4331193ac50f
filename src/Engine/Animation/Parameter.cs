namespace Lanternwood.Engine;

internal sealed record Parameter(string Name, ParameterKind Kind, float Initial);
