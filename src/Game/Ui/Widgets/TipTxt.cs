namespace Lanternwood.Game;

/// <summary>A toast: pops up, rises a little, and goes back to the pool.</summary>
public sealed class TipTxt : Component {
    private const int Framed = 1;
    private const float Widest = 680, Rise = 50;
    private static readonly Vector2 margin = new(110, 46);

    [Authored] public Text tipTxt = null!;

    private Tween seq;
    private int type;

    protected override void OnCreated() => Node.AddEventListener("ClearTip", _ => {
        if (type == Framed) Recycle();
    });

    public void Init(string tip, int type) {
        this.type = type;
        Node.Get<Image>()!.Enabled = type == Framed;
        tipTxt.Size = type == Framed ? 45 : 30;
        tipTxt.Value = tip;
        tipTxt.Color = Color.White;
        tipTxt.OutlineColor = Color.Black;
        tipTxt.Node.Active = true;
        FitFrame();

        seq.Kill();
        Node.LocalScale = new(0.5f);
        seq = ExTools.GetSequence(Node).Unscaled()
            .Append(Tween.Scale(Node, 1, 0.1f))
            .Insert(0, Tween.Position(Node, Axis.Y, Node.Position.Y + Rise, 2))
            .Wait(0.3f)
            .Append(Tween.Scale(Node, Axis.Y, 0.3f, 0.1f))
            .Call(Recycle);
    }

    /// <summary>As large as the words, which break into lines where the screen ends.</summary>
    private void FitFrame() {
        float width = MathF.Min(tipTxt.PreferredWidth + 2, type == Framed ? Widest - margin.X : Widest);
        Node.Rect!.Size = margin + new Vector2(width, tipTxt.PreferredSize(width).Y);
    }

    private void Recycle() => ObjectPool.GetInstance().RecycleObj(Node);
}
