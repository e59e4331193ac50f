namespace Lanternwood.Game;

/// <summary>Tells the animated node when its state begins and ends: "OnStateChange".</summary>
public sealed class AnimatorStateEvent : StateBehaviour {
    protected override void OnEnter(Animator animator, StateInfo state, int layer) => Send(StateChangeType.Enter, animator, state, layer);
    protected override void OnExit(Animator animator, StateInfo state, int layer) => Send(StateChangeType.Exit, animator, state, layer);

    private static void Send(StateChangeType type, Animator animator, StateInfo state, int layer) =>
        animator.Node.Send("OnStateChange", new StateChangeEvent(type, animator, state, animator.Controller, layer));
}
