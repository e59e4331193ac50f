namespace Lanternwood.Game;

/// <summary>The mark on the floor where an enemy is about to appear.</summary>
internal static class LandingMarker {
    private const float Height = 0.35f;

    public static Node? Show(Vector3 place, float scale = 1) {
        var marker = ObjectPool.GetInstance().GetObj("FallPot", place.Flat(Height), Quaternion.Identity);
        marker?.LocalScale = new(scale);
        return marker;
    }

    public static void Hide(Node? marker) {
        if (marker.Alive()) ObjectPool.GetInstance().RecycleObj(marker);
    }
}
