using Lanternwood.Engine;

namespace Lanternwood.Gallery.Exhibits;

/// <summary>From left to right: the shadow map, a planar shadow, a fading plane shadow, and a shadow on a given ground.</summary>
public sealed class Shadows : Exhibit {
    public override void Build() {
        View(new(0, 1, 0), size: 11);
        Template.FromText("""
            <Node>
              <Node name="Directional Light" turn="40 55 0"><has><Projector/><ProjectorShadow mLayerCaster="1"/></has></Node>
              <Ground name="ground" size="60 60"/>
              <ModelView model="Model/Hero/Alice" at="-4.6 0 0" turn="0 180 0"/>
              <Node name="planar"><ModelView model="Model/Hero/Alice" layer="8" at="-1.8 0 0" turn="0 180 0"/></Node>
              <ModelView model="Model/Hero/Alice" layer="8" at="1 0 0" turn="0 180 0"><has><PlaneShadow/></has></ModelView>
              <ModelView model="Model/Hero/Alice" layer="8" at="3.8 0 0" turn="0 180 0"><has><PlaneShadowCaster reciever="ground"/></has></ModelView>
              <Node><has><PlanarShadows/><Example ShadowingLight="Directional Light" ShadowingObjectsRootGO="planar" ShadowColor="#10106090"/></has></Node>
            </Node>
            """, "Shadows").Make();
    }
}
