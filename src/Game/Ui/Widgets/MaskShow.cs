namespace Lanternwood.Game;

/// <summary>Turns its image black.</summary>
public sealed class MaskShow : Component {
    protected override void OnStart() => Get<Image>()!.Color = Color.Black;
}
