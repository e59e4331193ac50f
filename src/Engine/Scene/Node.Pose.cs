namespace Lanternwood.Engine;

public sealed partial class Node {
    private Vector3 localPosition, localScale = Vector3.One;
    private Quaternion localRotation = Quaternion.Identity;
    private Matrix4x4 world = Matrix4x4.Identity, inverse;
    private Quaternion worldRotation = Quaternion.Identity;
    private bool worldStale = true, inverseStale = true;
    private Rect? rect;

    /// <summary>Grows whenever the node's world pose may have changed.</summary>
    public int Moves { get; private set; }

    /// <summary>The rectangle of a widget; it then sets the local position.</summary>
    public Rect? Rect {
        get => rect;
        set {
            rect = value;
            if (value is not null) value.Node = this;
            MarkMoved();
        }
    }

    [Authored]
    public Vector3 LocalPosition {
        get => rect is null ? localPosition : rect.LocalPosition;
        set {
            if (rect is not null) rect.LocalPosition = value;
            else {
                if (localPosition == value) return;
                localPosition = value;
            }
            MarkMoved();
        }
    }
    /// <summary>Height of a widget's place above its parent's plane; other nodes have it in their position.</summary>
    internal float LocalZ { get => localPosition.Z; set => localPosition.Z = value; }

    [Authored]
    public Quaternion LocalRotation {
        get => localRotation;
        set {
            if (localRotation == value) return;
            localRotation = Quaternion.Normalize(value);
            MarkMoved();
        }
    }
    [Authored]
    public Vector3 LocalScale {
        get => localScale;
        set {
            if (localScale == value) return;
            localScale = value;
            MarkMoved();
        }
    }
    [Authored]
    public Vector3 LocalEuler {
        get => Space.Euler(localRotation);
        set => LocalRotation = Space.Turn(value);
    }

    public Matrix4x4 World {
        get {
            if (worldStale) UpdateWorld();
            return world;
        }
    }
    public Matrix4x4 WorldInverse {
        get {
            if (worldStale) UpdateWorld();
            if (inverseStale) {
                inverseStale = false;
                if (!Matrix4x4.Invert(world, out inverse)) inverse = default;
            }
            return inverse;
        }
    }

    [Authored]
    public Vector3 Position {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : Vector3.Transform(value, Parent.WorldInverse);
    }
    [Authored]
    public Quaternion Rotation {
        get {
            if (worldStale) UpdateWorld();
            return worldRotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }
    /// <summary>World angles (pitch, yaw, roll) in degrees, each in [0, 360) when read.</summary>
    [Authored]
    public Vector3 Euler {
        get => Space.Euler(Rotation);
        set => Rotation = Space.Turn(value);
    }
    /// <summary>Length of each own axis in the world.</summary>
    public Vector3 Scale {
        get {
            var m = World;
            return new(new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(), new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Pose WorldPose {
        get => new(Position, Rotation, Scale);
        set {
            Position = value.Position;
            Rotation = value.Rotation;
            LocalScale = Vector3.One;
            var unit = Scale;
            LocalScale = new(Ratio(value.Scale.X, unit.X), Ratio(value.Scale.Y, unit.Y), Ratio(value.Scale.Z, unit.Z));

            static float Ratio(float wanted, float unit) => unit == 0 ? 0 : wanted / unit;
        }
    }

    /// <summary>Writing it turns the node, up staying up; a zero vector changes nothing.</summary>
    [Authored]
    public Vector3 Forward {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set {
            if (Space.LookRotation(value) is { } turn) Rotation = turn;
        }
    }
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public void LookAt(Vector3 point) => Forward = point - Position;
    /// <summary>Turns about the node's own axes.</summary>
    public void Turn(float pitch, float yaw, float roll) => LocalRotation *= Space.Turn(pitch, yaw, roll);
    public void Orbit(Vector3 point, Vector3 axis, float degrees) {
        var turn = Space.About(axis, degrees);
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = turn * Rotation;
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, World);
    public Vector3 ToLocal(Vector3 worldPoint) => Vector3.Transform(worldPoint, WorldInverse);

    internal void MarkMoved() {
        Moves++;
        if (worldStale) return;
        worldStale = true;
        for (int i = 0; i < Children.Count; i++) Children[i].MarkMoved();
    }

    private void UpdateWorld() {
        var local = new Pose(LocalPosition, localRotation, localScale).Matrix;
        if (Parent is null) {
            world = local;
            worldRotation = localRotation;
        }
        else {
            world = local * Parent.World;
            worldRotation = Parent.worldRotation * localRotation;
        }
        worldStale = false;
        inverseStale = true;
    }
}
