namespace Lanternwood.Game;

/// <summary>Lets a fighter show through whoever stands in front: an enemy through the hero, the hero through every enemy.</summary>
public sealed class SeenThroughOthers : Component {
    private CharacterBase self = null!;

    protected override void OnStart() {
        self = Get<CharacterBase>()!;
        // A boss is seen anyway, and would veil the hero.
        Enabled = self is not CharacterEnemy { data.type: EnemyType.Boss };
    }

    protected override void OnLate() {
        if (self.mesh is not { } view || Camera.Main is not { } camera || GameManager.instance?.player is not { } hero || !hero.Alive()) return;
        var up = camera.Node.Up;
        view.Material.ShowsThrough = self == hero
            ? EnemyManager.instance.enemyList.Exists(enemy => IsBehind(enemy, up))
            : !hero.isDead && IsBehind(hero, up);
    }

    /// <param name="up">The direction in the world that is up in the picture.</param>
    private bool IsBehind(CharacterBase other, Vector3 up) {
        if (other.Node.Position.Z >= Node.Position.Z || other.mesh is not { } figure) return false;
        var (from, to) = self.mesh!.Bounds;
        var (otherFrom, otherTo) = figure.Bounds;
        return otherFrom.X < to.X && otherTo.X > from.X && Vector3.Dot(otherTo, up) > Vector3.Dot(from, up);
    }
}
