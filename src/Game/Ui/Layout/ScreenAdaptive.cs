namespace Lanternwood.Game;

/// <summary>Fits the scene's canvas to the screen's shape: an overlay on a tall screen, a plane in the world on a wide one.</summary>
public sealed class ScreenAdaptive : Component {
    private const float TallBattle = 1.7f, TallMenu = 1.775f, WideCameraSize = 21;

    /// <summary>The window is letterboxed to this shape.</summary>
    public static Vector2 ScreenSize { get; set; } = new(Canvas.Width, Canvas.Height);
    public static float Ratio => ScreenSize.Y / ScreenSize.X;

    [Authored] public bool is3DScene;

    protected override void OnCreated() {
        if (is3DScene) SceneAdapter();
        else ScreenAdapter();
    }

    public void SceneAdapter() {
        bool isTall = Ratio >= TallBattle;
        if (!isTall) Camera.Main?.Size = WideCameraSize;
        PlaceCanvas(isTall);
    }

    public void ScreenAdapter() => PlaceCanvas(Ratio >= TallMenu);

    private static void PlaceCanvas(bool isTall) {
        Log.Message(isTall ? "手机" : "平板");
        if (Node.Named("Canvas")?.Get<Canvas>() is not { } canvas) return;
        canvas.InWorld = !isTall;
        if (isTall) return;
        canvas.Node.Rect ??= new();
        canvas.Node.Rect.SizeDelta = new(Canvas.Width, Canvas.Height);
        canvas.Node.Rect.AnchoredPosition = new(Canvas.Width / 2, Canvas.Height / 2);
        canvas.Node.LocalScale = Vector3.One;
    }

    /// <summary>Sizes of what the camera sees and of the canvas, measured on first use.</summary>
    public static class MyScreen {
        private readonly record struct Measures(Vector2 World, Vector2 CanvasSize, Vector3 CanvasScale);

        private static Measures? measures;

        public static float width => Known.World.X;
        public static float height => Known.World.Y;
        public static float canvasWorldWidth => canvasLocalWidth * canvasLocalScaleX;
        public static float canvasWorldHeight => canvasLocalHeight * canvasLocalScaleY;
        public static float canvasLocalWidth => Known.CanvasSize.X;
        public static float canvasLocalHeight => Known.CanvasSize.Y;
        public static float screenToWorldScaleX => width / ScreenSize.X;
        public static float screenToWorldScaleY => height / ScreenSize.Y;
        public static float canvasLocalScaleX => Known.CanvasScale.X;
        public static float canvasLocalScaleY => Known.CanvasScale.Y;

        private static Measures Known {
            get {
                Init();
                return measures!.Value;
            }
        }

        public static void Init() => measures ??= Measure();
        public static void SetMyScreen() => measures = Measure();

        private static Measures Measure() {
            var corner = Camera.Main?.ToWorld(ScreenSize) ?? default;
            var canvas = Node.Named("Canvas");
            return new(2 * new Vector2(corner.X, corner.Y), canvas?.Rect?.Size ?? ScreenSize, canvas?.LocalScale ?? Vector3.One);
        }
    }
}
