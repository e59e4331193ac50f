namespace Lanternwood.Game;

/// <summary>Touched, it heals, and takes the other choice of its room away.</summary>
public sealed class HPEvent : Component {
    private const float Share = 0.3f;

    protected override void OnTriggerEnter(Collider other) {
        if (other.Node.Tag != "Player") return;
        var level = LevelManager.instance;
        var hero = GameManager.instance.player;
        if (level.curLevelData?.type == LevelType.Angel) EventTracker.TrackEvent("eventChoose", "1");
        hero.ReplyHp(Space.Round(Share * hero.baseMaxHp), true);
        level.DestroyALLEvent();
    }
}
