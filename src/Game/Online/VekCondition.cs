namespace Lanternwood.Game;

/// <summary>The language in which settings from the server say for whom they are.</summary>
public static class VekCondition {
    public static void Init() { }
}
