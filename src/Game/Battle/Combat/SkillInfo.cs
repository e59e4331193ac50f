namespace Lanternwood.Game;

/// <summary>One step of an attack script: an operation and its arguments.</summary>
public struct SkillInfo {
    public object?[]? args;
    public Operation? method;

    public void Init(string methodName, string args, Type? source) { }
    public readonly void UseMethod(Component invoker) { }
}
