namespace Lanternwood.Engine;

internal enum ParameterKind { Trigger, Bool, Int, Float }
