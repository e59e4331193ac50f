namespace Lanternwood.Game;

/// <summary>Keeps a trail from drawing a line across the room when its owner is reused or goes through the door.</summary>
public sealed class ClearTrail : Component {
    private Trail? trail;

    protected override void OnCreated() {
        trail = Node.GetBelow<Trail>();
        if (trail is not null) GameManager.instance.OrNone()?.clearTrails.Add(trail);
    }

    protected override void OnDisabled() => trail?.Clear();
}
