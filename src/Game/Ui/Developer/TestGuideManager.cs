namespace Lanternwood.Game;

/// <summary>Tries out a tutorial finger: the keys 1 and 2 ask the widgets who wants it.</summary>
public sealed class TestGuideManager : Component {
    public static TestGuideManager? instance { get => field.OrNone(); private set; }

    public Node? CanavasRoot, guideFinger;

    private Template? finger;

    protected override void OnCreated() {
        instance ??= this;
        Node.Survives = true;
        CanavasRoot = Node.Named("Canvas");
        finger = Templates.Load("Prefab/GuideFinger");
    }

    protected override void OnFrame() {
        if (!CanavasRoot.Alive()) return;
        if (Input.WentDown(Key.One)) CanavasRoot.SendBelow("GuideThis", 1);
        if (Input.WentDown(Key.Two)) CanavasRoot.SendBelow("GuideThis", 2);
    }

    public void GuideTo(Vector3 position) {
        if (!guideFinger.Alive()) guideFinger = finger?.Make(CanavasRoot.OrNone());
        guideFinger?.Position = position;
    }
}
