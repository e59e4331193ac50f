namespace Lanternwood.Engine;

/// <summary>
/// Looks along its node's forward axis without perspective. Places on screen are virtual pixels: 720 x 1280, origin bottom left.
/// </summary>
public sealed class Camera : Component {
    public const float ScreenWidth = 720, ScreenHeight = 1280;

    private static readonly List<Camera> all = [];

    /// <summary>The oldest active camera.</summary>
    public static Camera? Main => all.Count > 0 ? all[0] : null;

    /// <summary>Half the height of what it sees.</summary>
    [Authored] public float Size = 20.92f;
    [Authored] public float Near = -40;
    [Authored] public float Far = 160;
    /// <summary>What is seen where there is nothing.</summary>
    [Authored] public Color Background = new(0.17f, 0.23f, 0.34f);
    /// <summary>The hour of the day: what the light of sun and sky is multiplied by.</summary>
    [Authored] public Color Sun = Color.White, Sky = Color.White;
    /// <summary>It follows something that moves in physics steps, and is drawn between steps as that is.</summary>
    [Authored] public bool Follows = true;

    /// <summary>The lowest place in <see cref="Quality.Levels"/> it is drawn at: a still scene can afford a slow picture.</summary>
    [Authored] public int LeastQuality;

    /// <summary>Nothing of its picture is seen now. Where the processor draws, it uses the time to get the scenery ready.</summary>
    [Authored] public bool IsCovered;

    internal static void Reset() => all.Clear();
    protected internal override void OnEnabled() => all.Add(this);
    protected internal override void OnDisabled() => all.Remove(this);

    /// <summary>From the world to the picture: x and y from -1 to 1, depth from -1 (near) to 1.</summary>
    public Matrix4x4 ViewProjection => Look(Node.Position, Node.Rotation);

    internal Matrix4x4 Look(Vector3 position, Quaternion rotation) {
        // Our space is left-handed, the graphics card's is not: the view's third axis is where the two part.
        var view = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
        view.Translation = -Vector3.Transform(position, Quaternion.Conjugate(rotation));
        float depth = Far - Near;
        return view * new Matrix4x4(
            ScreenHeight / ScreenWidth / Size, 0, 0, 0,
            0, 1 / Size, 0, 0,
            0, 0, 2 / depth, 0,
            0, 0, -(Far + Near) / depth, 1);
    }

    public Vector2 ToScreen(Vector3 world) {
        var p = Vector3.Transform(world, ViewProjection);
        return new((p.X + 1) / 2 * ScreenWidth, (p.Y + 1) / 2 * ScreenHeight);
    }

    /// <summary>Whether anything of a ball is in the picture, at any distance.</summary>
    public bool Sees(Vector3 middle, float radius) => Sees(ViewProjection, Size, middle, radius);

    internal static bool Sees(in Matrix4x4 view, float size, Vector3 middle, float radius) {
        float x = middle.X * view.M11 + middle.Y * view.M21 + middle.Z * view.M31 + view.M41;
        float y = middle.X * view.M12 + middle.Y * view.M22 + middle.Z * view.M32 + view.M42;
        return MathF.Abs(x) < 1 + radius / (size * ScreenWidth / ScreenHeight) && MathF.Abs(y) < 1 + radius / size;
    }

    /// <summary>The point under a place on screen, so far in front of the camera.</summary>
    public Vector3 ToWorld(Vector2 screen, float distance = 0) {
        var across = new Vector3((screen.X / ScreenWidth * 2 - 1) * Size * ScreenWidth / ScreenHeight,
            (screen.Y / ScreenHeight * 2 - 1) * Size, distance);
        return Node.Position + Vector3.Transform(across, Node.Rotation);
    }

    /// <summary>The point under a place on screen that lies at a height.</summary>
    public Vector3 ToGround(Vector2 screen, float height = 0) {
        Vector3 from = ToWorld(screen);
        Vector3 direction = Node.Forward;
        return MathF.Abs(direction.Y) < 1e-4f ? from.Flat(height) : from + direction * ((height - from.Y) / direction.Y);
    }
}
