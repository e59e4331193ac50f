namespace Lanternwood.Engine;

internal enum ParameterKind { Trigger, Bool, Float }
