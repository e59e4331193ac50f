namespace Lanternwood.Game;

/// <summary>The language in which settings from the server say for whom they are.</summary>
public static class VekCondition {
    public static void Init() { }

    /// <summary>None for an expression that cannot be evaluated, which so far is every one.</summary>
    public static bool? Evaluate(string expression) => null;
}
