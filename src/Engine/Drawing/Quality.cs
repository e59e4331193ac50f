namespace Lanternwood.Engine;

/// <summary>What the picture may cost.</summary>
/// <param name="Scale">Rendered pixels per window pixel, along each axis; above 1 smooths edges.</param>
/// <param name="ShadowSize">Texels along the room; 0: round blobs only.</param>
/// <param name="ShadowTaps">Softness of a shadow's edge.</param>
/// <param name="Meshes">0 the models as they are, up to 2 ever coarser.</param>
/// <param name="ShadowMeshes">The same for what throws shadows, where 4 is the coarsest.</param>
/// <param name="KeepsScenery">Scenery is drawn once into a picture, not in every frame.</param>
public sealed record Quality(string Name, float Scale, int ShadowSize, int ShadowTaps,
    bool Outlines, int Meshes, int ShadowMeshes, bool KeepsScenery = false) {
    public static readonly Quality[] Levels = [
        new("lowest", 0.75f, 512, 1, false, 2, 4, KeepsScenery: true),
        new("low", 1, 1024, 1, true, 2, 4),
        new("middle", 1, 2048, 2, true, 1, 2),
        new("high", 2, 2048, 2, true, 0, 2),
    ];

    /// <summary>Place of the best level that the player allows.</summary>
    public static int Most { get; set; } = Levels.Length - 1;
}
