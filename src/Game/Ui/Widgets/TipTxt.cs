namespace Lanternwood.Game;

/// <summary>A toast: pops up, rises a little, and goes back to the pool.</summary>
public sealed class TipTxt : Component {
    private const float MaxWidth = 680, WidthStep = 20, Rise = 50;
    private static readonly Vector2 margin = new(100, 30);

    [Authored] public Text tipTxt = null!;

    private Tween seq;
    private TipStyle type;

    protected override void OnCreated() => Node.AddEventListener("ClearTip", _ => {
        if (type == TipStyle.Framed) Recycle();
    });

    public void Init(string tip, TipStyle type) {
        this.type = type;
        Node.Get<Image>()!.Enabled = type == TipStyle.Framed;
        tipTxt.Size = type == TipStyle.Framed ? 45 : 30;
        tipTxt.Value = tip;
        tipTxt.Color = Color.White;
        tipTxt.OutlineColor = Color.Black;
        tipTxt.Node.Active = true;
        FitFrame();

        seq.Kill();
        Node.LocalScale = new(0.5f);
        seq = Tween.Sequence(Node).Unscaled()
            .Append(Tween.Scale(Node, 1, 0.1f))
            .Insert(0, Tween.Position(Node, Axis.Y, Node.Position.Y + Rise, 2))
            .Wait(0.3f)
            .Append(Tween.Scale(Node, Axis.Y, 0.3f, 0.1f))
            .Call(Recycle);
    }

    /// <summary>As large as the words, which break into lines where the screen ends.</summary>
    private void FitFrame() {
        float width = MathF.Min(tipTxt.PreferredWidth + 2, type == TipStyle.Framed ? MaxWidth - margin.X : MaxWidth);
        float height = tipTxt.PreferredSize(width).Y;
        while (width > MaxWidth / 2 && tipTxt.PreferredSize(width - WidthStep).Y == height) width -= WidthStep;
        Node.Rect!.Size = margin + new Vector2(width, height);
    }

    private void Recycle() => ObjectPool.GetInstance().RecycleObj(Node);
}
