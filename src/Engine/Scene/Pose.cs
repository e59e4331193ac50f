namespace Lanternwood.Engine;

/// <summary>Position, rotation and size.</summary>
public readonly record struct Pose(Vector3 Position, Quaternion Rotation, Vector3 Scale) {
    public Matrix4x4 Matrix {
        get {
            var m = Matrix4x4.CreateFromQuaternion(Rotation);
            return new(
                m.M11 * Scale.X, m.M12 * Scale.X, m.M13 * Scale.X, 0,
                m.M21 * Scale.Y, m.M22 * Scale.Y, m.M23 * Scale.Y, 0,
                m.M31 * Scale.Z, m.M32 * Scale.Z, m.M33 * Scale.Z, 0,
                Position.X, Position.Y, Position.Z, 1);
        }
    }
}
