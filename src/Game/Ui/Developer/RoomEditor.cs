namespace Lanternwood.Game;

/// <summary>Drags enemies and obstacles with the pointer; obstacles snap to even coordinates.</summary>
internal sealed class RoomEditor {
    private const uint EnemyLayers = 1 << BattleLayers.Enemy | 1 << BattleLayers.Fly;
    private const uint BarrierLayers = 1 << BattleLayers.Water | 1 << BattleLayers.Brrier | 1 << BattleLayers.Trap;
    /// <summary>Physics is flat, so what is picked is what stands near the point of the ground under the pointer.</summary>
    private const float Reach = 0.5f;

    private Node? enemy, barrir;
    private bool wasTouching;

    public void Update() {
        var point = Camera.Main!.ToGround(Input.PointerPosition);
        if (!Input.Touching) enemy = barrir = null;
        else if (!wasTouching) {
            enemy = Pick(point, EnemyLayers);
            barrir = Pick(point, BarrierLayers);
            barrir?.GetOrAdd<BoxCollider>();
        }
        else {
            if (enemy.Alive()) enemy.Position = point;
            if (barrir.Alive()) barrir.Position = new((int)(point.X / 2) * 2, 0, (int)(point.Z / 2) * 2);
        }
        wasTouching = Input.Touching;
    }

    private static Node? Pick(Vector3 point, uint layers) =>
        Physics.Ball(point with { Y = Reach }, Reach, -Vector3.UnitZ, 2 * Reach, layers, out var hit, inside: true) ? hit.Node : null;
}
