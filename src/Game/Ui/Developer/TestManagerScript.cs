namespace Lanternwood.Game;

/// <summary>Buttons, its children, that hide parts of the room: to see what each part costs.</summary>
public sealed class TestManagerScript : Component {
    [Authored] public Node? ProjectorShadow, monter, CoinRedHeart, ShadowLayer;

    protected override void OnFrame() {
        foreach (var button in Node.Children) button.Active = LevelFloor.instance.Alive();
    }

    /// <summary>By the name of a child of the room.</summary>
    [Operation] public void Hide(string part) => LevelFloor.instance.Node.Find(part)?.Active = false;
    [Operation] public void HideShadows() => (ProjectorShadow ?? Projector.Main?.Node)?.Active = false;
}
