namespace Lanternwood.Game;

/// <summary>Sits in every scene that can be the first, so that the pool is there before anyone asks for an object.</summary>
[Order(-900)]
public sealed class ObjectPoolComponent : Component {
    protected override void OnCreated() => ObjectPool.Init();
}
