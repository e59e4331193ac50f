namespace Lanternwood.Game;

/// <summary>Shows an enemy's course while it winds up for a charge: from the start of a clip until the clip's first event.</summary>
public sealed class ChargeTell : Component {
    /// <summary>Seconds of the clip in which the lane grows to its length.</summary>
    private const float GrowTime = 0.16f;
    /// <summary>Seconds until the enemy has turned to the hero. Before that the lane would lie behind it for a frame.</summary>
    private const float TurnTime = 0.035f;

    [Authored] public string clip = "Atk1";
    /// <summary>Of the lane on the floor.</summary>
    [Authored] public float width = 1.8f, length = 10;
    /// <summary>A disc grows in width too.</summary>
    [Authored] public bool isDisc;
    [Authored] public Node tell = null!, lane = null!;

    private Animator? animator;

    protected override void OnStart() => animator = Node.Parent?.GetBelow<Animator>();

    protected override void OnLate() {
        if (animator is null) return;
        var state = animator.Current();
        float time = state.Time * state.Length;
        tell.Active = state.Name == clip && time > TurnTime && animator.EventsOf(clip) is [var charge, ..] && time < charge.Time;
        if (!tell.Active) return;
        // On the floor also below a flier.
        lane.Position = Node.Position.Flat();
        float grown = Math.Clamp(time / GrowTime, 0.1f, 1);
        lane.LocalScale = new(isDisc ? width * grown : width, 1, length * grown);
    }
}
