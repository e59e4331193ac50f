namespace Lanternwood.Engine;

internal sealed class StateLayer {
    public required string Name;
    public readonly List<State> States = [];
    public readonly List<Transition> Transitions = [];
    public State? Start;
}
