namespace Lanternwood.Engine;

/// <summary>
/// Geometry of the game's space: x right, y up, z into the room. Angles in degrees; Euler (pitch, yaw, roll) as x, y, z,
/// roll applied first, then pitch, then yaw.
/// </summary>
public static class Space {
    public const float ToRadians = MathF.PI / 180, ToDegrees = 180 / MathF.PI;

    public static Quaternion Turn(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(yaw * ToRadians, pitch * ToRadians, roll * ToRadians);
    public static Quaternion Turn(Vector3 euler) => Turn(euler.X, euler.Y, euler.Z);
    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * ToRadians);
    /// <summary>The direction on the floor so many degrees right of +z.</summary>
    public static Vector3 Heading(float degrees) => Vector3.Transform(Vector3.UnitZ, Yaw(degrees));
    public static Quaternion About(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(Normalize(axis), degrees * ToRadians);

    /// <summary>Euler angles of a rotation, each in [0, 360).</summary>
    public static Vector3 Euler(Quaternion q) {
        float sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.99999f) {
            // Gimbal lock, looking straight up or down: yaw and roll are one turn, read as yaw.
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else {
            pitch = MathF.Asin(sinPitch);
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Round(pitch), Round(yaw), Round(roll));

        static float Round(float radians) {
            float degrees = radians * ToDegrees;
            if (degrees < 0) degrees += 360;
            return degrees is >= 360 or < 0 || MathF.Abs(degrees - 360) < 1e-4f ? 0 : degrees;
        }
    }

    /// <summary>Length 1, or zero for a zero vector.</summary>
    public static Vector3 Normalize(Vector3 v) {
        float length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalize(Vector2 v) {
        float length = v.Length();
        return length > 1e-5f ? v / length : Vector2.Zero;
    }

    /// <summary>The rotation that looks along <paramref name="forward"/>; none for a zero vector.</summary>
    public static Quaternion? LookRotation(Vector3 forward, Vector3? up = null) {
        var z = Normalize(forward);
        if (z == Vector3.Zero) return null;
        var x = Normalize(Vector3.Cross(up ?? Vector3.UnitY, z));
        if (x == Vector3.Zero) x = Normalize(Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Math.Clamp(t, 0, 1));

    public static float Towards(float from, float to, float maxStep) =>
        MathF.Abs(to - from) <= maxStep ? to : from + MathF.CopySign(maxStep, to - from);
    public static Vector3 Towards(Vector3 from, Vector3 to, float maxStep) {
        var offset = to - from;
        float length = offset.Length();
        return length <= maxStep || length == 0 ? to : from + offset / length * maxStep;
    }
    public static Quaternion Towards(Quaternion from, Quaternion to, float maxDegrees) {
        float angle = Angle(from, to);
        return angle <= maxDegrees || angle == 0 ? to : Slerp(from, to, maxDegrees / angle);
    }

    /// <summary>Unsigned degrees between two directions.</summary>
    public static float Angle(Vector3 a, Vector3 b) {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }
    public static float Angle(Quaternion a, Quaternion b) {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 0.999999f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }
    /// <summary>Degrees from one direction to another about an axis, -180 to 180; positive turns forward towards right about up.</summary>
    public static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis) =>
        Angle(from, to) * (Vector3.Dot(axis, Vector3.Cross(from, to)) < 0 ? -1 : 1);

    public static Vector3 Reflect(Vector3 direction, Vector3 normal) => direction - 2 * Vector3.Dot(direction, normal) * normal;
    /// <summary>Projects a vector onto a plane.</summary>
    public static Vector3 Flatten(Vector3 v, Vector3 planeNormal) {
        float square = planeNormal.LengthSquared();
        return square < 1e-12f ? v : v - planeNormal * (Vector3.Dot(v, planeNormal) / square);
    }
    public static Vector3 Flat(this Vector3 v, float y = 0) => new(v.X, y, v.Z);

    /// <summary>Nearest whole number, halves to the even one.</summary>
    public static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
}
