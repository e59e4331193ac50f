namespace Lanternwood.Game;

/// <summary>Lets some nodes give way a little while a list is dragged upwards.</summary>
public sealed class TouchMoveAni : Component, IDrag, IDragEnd {
    [Authored] public float maxAniDistance = 30;
    [Authored] public List<Vector3> nodeDefaultPos = [];
    [Authored] public List<Node> nodeList = [];
    public float nowAniDistance;

    public ScrollView? scrollrect => Get<ScrollView>();

    /// <summary>Notes where the nodes rest.</summary>
    public void Init() => nodeDefaultPos.AddRange(nodeList.Select(static node => node.LocalPosition));

    public void OnDrag(PointerEvent e) {
        if (nowAniDistance >= maxAniDistance || e.Delta.Y <= 0) return;
        nowAniDistance += e.Delta.Y * 0.25f;
        foreach (var node in nodeList) node.LocalPosition += new Vector3(0, e.Delta.Y / 3, 0);
    }

    public void OnDragEnd(PointerEvent e) {
        nowAniDistance = 0;
        foreach (var (node, rest) in nodeList.Zip(nodeDefaultPos)) node.LocalPosition = rest;
    }
}
