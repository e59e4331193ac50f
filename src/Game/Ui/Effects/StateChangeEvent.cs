namespace Lanternwood.Game;

/// <summary>An animator's state that begins or ends.</summary>
public sealed record StateChangeEvent(StateChangeType changeType, Animator animator,
    StateInfo stateInfo, AnimatorController? controller, int layerIndex);
