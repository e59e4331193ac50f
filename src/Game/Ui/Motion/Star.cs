namespace Lanternwood.Game;

/// <summary>Twinkles: waits, grows, fades, and begins again.</summary>
public sealed class Star : Component {
    private const float GrowTime = 0.3f, FadeTime = 0.2f;

    [Authored] public float delayTime;

    private Image img = null!;
    private float timer;

    protected override void OnStart() => img = Get<Image>()!;

    protected override void OnFrame() {
        float delta = ExTools.GetUnScaledDeltaTime();
        timer += delta;
        if (timer <= delayTime) return;
        if (timer <= delayTime + GrowTime) Node.LocalScale += new Vector3(delta / GrowTime);
        else if (timer <= delayTime + GrowTime + FadeTime) img.Alpha = MathF.Max(0, img.Alpha - delta / FadeTime);
        else {
            timer = 0;
            Node.LocalScale = Vector3.Zero;
            img.Color = Color.White;
        }
    }
}
