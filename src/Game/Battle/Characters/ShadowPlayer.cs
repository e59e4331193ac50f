namespace Lanternwood.Game;

/// <summary>A shadow of the hero that throws once and is gone.</summary>
public sealed class ShadowPlayer : Component {
    public Node? muzzle;

    public void PlayAttack(float atkCd, Action atkAction, float delay) { }
}
