namespace Lanternwood.Game;

/// <summary>Keeps its rectangle below the notch of a very tall screen.</summary>
public sealed class BangScreenAdjust : Component {
    private const float NotchRatio = 2, NotchHeight = 45;

    protected override void OnCreated() {
        var rect = Node.Rect!;
        rect.OffsetMax = rect.OffsetMax with { Y = ScreenAdaptive.Ratio >= NotchRatio ? -NotchHeight : 0 };
    }
}
