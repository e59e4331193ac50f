namespace Lanternwood.Engine;

/// <summary>
/// Steps come 50 times a second and pictures 60 times: what moves in steps is seen between its last two poses, and so is the camera
/// that follows it.
/// </summary>
internal static class Between {
    /// <summary>A longer way in one step is a jump and shown as one.</summary>
    private const float Jump = 1;
    /// <summary>So is a sharper turn, in degrees: a figure that leans would be seen to fall sideways.</summary>
    private const float Whirl = 30;

    private static float fraction = 1;
    private static Camera? camera;
    private static Vector3 cameraBefore, cameraNow;
    private static int cameraStep, stepsBetween;

    public static void Begin() {
        // In a pause nothing moves, not even this.
        if (Time.Scale != 0) fraction = Time.StepFraction;
    }

    /// <summary>From where a body and all below it are to where they are seen.</summary>
    public static bool Way(Body body, out Matrix4x4 way) {
        way = Matrix4x4.Identity;
        var node = body.Node;
        Vector3 now = node.Position;
        Vector3 before = body.PreviousPosition;
        Quaternion turn = node.Rotation;
        Quaternion turnBefore = body.PreviousRotation;
        if ((now == before && turn == turnBefore) || Vector3.DistanceSquared(now, before) > Jump * Jump) return false;
        if (Space.Angle(turnBefore, turn) > Whirl) turnBefore = turn;
        way = Matrix4x4.CreateTranslation(-now) * Matrix4x4.CreateFromQuaternion(Quaternion.Slerp(turnBefore, turn, fraction) * Quaternion.Conjugate(turn))
            * Matrix4x4.CreateTranslation(Vector3.Lerp(before, now, fraction));
        return true;
    }

    /// <summary>The same for the place of one node.</summary>
    public static Vector3 Shift(Node node) {
        for (var above = node; above is not null; above = above.Parent)
            if (above.Get<Body>() is { Active: true } body) return Way(body, out var way) ? Vector3.Transform(node.Position, way) - node.Position : default;
        return default;
    }

    public static Matrix4x4 ViewProjection(Camera through) {
        var place = through.Node.Position;
        if (camera != through || !through.Follows) (camera, cameraBefore, cameraNow, cameraStep, stepsBetween) = (through, place, place, Time.Steps, 1);
        if (Time.Steps != cameraStep) (cameraBefore, cameraNow, stepsBetween, cameraStep) = (cameraNow, place, Math.Max(Time.Steps - cameraStep, 1), Time.Steps);
        else cameraNow = place;
        if (Vector3.DistanceSquared(cameraBefore, cameraNow) > Jump * Jump * stepsBetween * stepsBetween) cameraBefore = cameraNow;
        return through.Look(Vector3.Lerp(cameraBefore, cameraNow, (stepsBetween - 1 + fraction) / stepsBetween), through.Node.Rotation);
    }
}
