namespace Lanternwood.Game;

/// <summary>A bar of experience that only grows. No template has one: the hero's is part of <see cref="MainGamePanel"/>.</summary>
public sealed class PlayerEpBar : Component {
    public static PlayerEpBar? instance { get => field.OrNone(); private set; }

    [Authored] public Slider? slider;

    protected override void OnCreated() {
        if (!instance.Alive()) instance = this;
    }

    public void UpateEp(int addEp, int maxEp) {
        if (maxEp != 0) slider?.Value += (float)addEp / maxEp;
    }
}
