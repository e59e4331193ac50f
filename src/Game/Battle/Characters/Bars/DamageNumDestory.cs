namespace Lanternwood.Game;

/// <summary>A number that shrinks, fades and hides itself.</summary>
public sealed class DamageNumDestory : Component {
    private const int Shrinks = 12;

    [Authored] public float scaleDownTime = 0.5f, unEnbaleTime = 2;
    [Authored] public Text myText = null!;

    private float enableTime;
    private int fontSize;

    protected override void OnCreated() => fontSize = myText.Size;
    protected override void OnEnabled() => enableTime = Time.Now;

    protected override void OnDisabled() {
        myText.Size = fontSize;
        myText.Color = myText.Color.WithAlpha(1);
    }

    protected override void OnFrame() {
        float shown = Time.Now - enableTime;
        if (shown < scaleDownTime) myText.Size = fontSize - (int)(shown / scaleDownTime * Shrinks);
        else if (shown < unEnbaleTime) myText.Color = myText.Color.WithAlpha(1 - (shown - scaleDownTime) / (unEnbaleTime - scaleDownTime));
        else Node.Active = false;
    }

    public void SetDamage(int damage) {
        Node.Active = false;
        Node.Active = true;
        myText.Value = damage.ToString();
    }
}
