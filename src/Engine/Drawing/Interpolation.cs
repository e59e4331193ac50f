namespace Lanternwood.Engine;

/// <summary>
/// Steps come 50 times a second and pictures 60 times: what moves in steps is seen between its last two poses, and so is the camera
/// that follows it.
/// </summary>
internal static class Interpolation {
    /// <summary>A longer move in one step is a teleport and is not interpolated. Comets fall almost two units in a step.</summary>
    private const float TeleportDistance = 3;
    /// <summary>Nor is a sharper turn, in degrees: a figure that leans would seem to fall sideways.</summary>
    private const float MaxTurn = 30;

    private static float fraction = 1;
    private static Camera? camera;
    private static Vector3 cameraBefore, cameraNow;
    private static int cameraStep, stepsBetween;

    public static void Begin() {
        // In a pause nothing moves, not even this, nor in the frame that ends it.
        if (!Time.Paused) fraction = Time.StepFraction;
    }

    /// <summary>The transform from the pose of a body to its interpolated pose; false if they are the same.</summary>
    public static bool TryGetOffset(Body body, out Matrix4x4 offset) {
        offset = Matrix4x4.Identity;
        var node = body.Node;
        Vector3 now = node.Position;
        Vector3 before = body.PreviousPosition;
        Quaternion turn = node.Rotation;
        Quaternion turnBefore = body.PreviousRotation;
        if ((now == before && turn == turnBefore) || Vector3.DistanceSquared(now, before) > TeleportDistance * TeleportDistance) return false;
        if (Space.Angle(turnBefore, turn) > MaxTurn) turnBefore = turn;
        offset = Matrix4x4.CreateTranslation(-now)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Slerp(turnBefore, turn, fraction) * Quaternion.Conjugate(turn))
            * Matrix4x4.CreateTranslation(Vector3.Lerp(before, now, fraction));
        return true;
    }

    /// <summary>The same for the place of one node.</summary>
    public static Vector3 Shift(Node node) {
        for (var above = node; above is not null; above = above.Parent) {
            if (above.Get<ISteady>() is { } steady) return steady.Shift(above.Parent is null ? default : Shift(above.Parent));
            if (above.Get<Body>() is { Active: true } body)
                return TryGetOffset(body, out var offset) ? Vector3.Transform(node.Position, offset) - node.Position : default;
        }
        return default;
    }

    public static Matrix4x4 ViewProjection(Camera active) {
        var place = active.Node.Position;
        if (camera != active || !active.Follows) (camera, cameraBefore, cameraNow, cameraStep, stepsBetween) = (active, place, place, Time.Steps, 1);
        if (Time.Steps != cameraStep)
            (cameraBefore, cameraNow, stepsBetween, cameraStep) = (cameraNow, place, Math.Max(Time.Steps - cameraStep, 1), Time.Steps);
        else cameraNow = place;
        if (Vector3.DistanceSquared(cameraBefore, cameraNow) > TeleportDistance * TeleportDistance * stepsBetween * stepsBetween)
            cameraBefore = cameraNow;
        return active.Look(Vector3.Lerp(cameraBefore, cameraNow, (stepsBetween - 1 + fraction) / stepsBetween), active.Node.Rotation);
    }
}
