namespace Lanternwood.Engine;

/// <summary>How a particle's picture lies.</summary>
public enum Facing {
    /// <summary>Towards the camera.</summary>
    Camera,
    /// <summary>On the floor.</summary>
    Floor,
    /// <summary>Towards the camera, its top along its course.</summary>
    Course,
}
