namespace Lanternwood.Game;

/// <summary>Sets up the battle's shadow map through the projector on its node, and keeps that node behind the hero.</summary>
public sealed class ProjectorShadow : Component {
    private const float Distance = 50;

    /// <summary>Layer masks: what casts a shadow, and what none falls on.</summary>
    [Authored] public uint mLayerCaster = uint.MaxValue, mLayerIgnoreReceiver;
    public int mRenderTexSize;
    public Node? mFollowObj;
    public Projector mProjector = null!;

    protected override void OnStart() {
        mRenderTexSize = GameManager.mRenderTexSize;
        mProjector = Node.GetOrAdd<Projector>();
        mProjector.TextureSize = mRenderTexSize;
        mProjector.IgnoredReceivers = mLayerIgnoreReceiver;
        mFollowObj = GameManager.instance.OrNone()?.player.OrNone()?.Node;
        SwitchCommandBuffer();
    }

    public void SwitchCommandBuffer() => mProjector.Casters = mLayerCaster;

    protected override void OnLate() {
        if (mFollowObj.Alive()) Node.Position = mFollowObj.Position - Node.Forward * Distance;
    }
}
