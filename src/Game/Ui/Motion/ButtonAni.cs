namespace Lanternwood.Game;

/// <summary>Shrinks its node under the pointer.</summary>
public sealed class ButtonAni : Component, IPointerDown, IPointerUp, IPointerExit {
    [Operation] public void PressDown() => ScaleTo(0.9f);
    [Operation] public void PressUp() => ScaleTo(1);

    [Operation]
    public void Drag() {
        ScaleTo(1);
        Get<Button>()?.UnscheduleAll();
    }

    public void OnPointerDown(PointerEvent e) => PressDown();
    public void OnPointerUp(PointerEvent e) => PressUp();
    public void OnPointerExit(PointerEvent e) => Drag();

    private void ScaleTo(float scale) {
        Tweens.Kill(this);
        Tween.Scale(Node, scale, 0.1f).For(this);
    }
}
