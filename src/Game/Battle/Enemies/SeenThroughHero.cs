namespace Lanternwood.Game;

/// <summary>Lets an enemy that stands just behind the hero show through him.</summary>
public sealed class SeenThroughHero : Component {
    /// <summary>The floor that the hero's figure hides: to either side of him, and behind him.</summary>
    private const float Across = 1.8f, Behind = 4;

    [Authored] public ModelView view = null!;

    // A boss is seen anyway, and would veil the hero.
    protected override void OnStart() => Enabled = Get<CharacterEnemy>()?.data?.type != EnemyType.Boss;

    protected override void OnLate() {
        if (GameManager.instance?.player is not { } hero || !hero.Alive()) return;
        var offset = Node.Position - hero.Node.Position;
        view.Material.ShowsThrough = MathF.Abs(offset.X) < Across && offset.Z is > 0 and < Behind && !hero.isDead;
    }
}
