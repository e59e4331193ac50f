namespace Lanternwood.Engine;

/// <summary>The shaders that draw the world, each in the variant that the quality and the lamps ask for.</summary>
internal static class Shaders {
    private static readonly Dictionary<(string Name, bool HasLamps), ShaderProgram> compiled = [];

    /// <summary>Compiled when it is first needed: a software driver keeps megabytes for each.</summary>
    public static ShaderProgram Get(string name) {
        bool hasLamps = Lamp.Any && (name is "clay" or "ground" or "shore" or "pond");
        if (compiled.TryGetValue((name, hasLamps), out var shader)) return shader;
        var quality = Renderer.Quality;
        const string NoTaps = "SHADOW_TAPS 0";
        string taps = quality.ShadowSize > 0 ? $"SHADOW_TAPS {quality.ShadowTaps}" : NoTaps;
        string maps = quality.KeepsScenery ? "TWO_SHADOW_MAPS" : "ONE_SHADOW_MAP";
        // Software runs every branch of a shader, taken or not, so what is not needed is left out of the code.
        string lamps = hasLamps ? "LAMPS" : "NO_LAMPS";
        shader = name switch {
            "clay" => new("mesh", "clay", taps, maps, lamps, quality.Outlines ? "OUTLINED" : "CORNERS"),
            "through" => new("mesh", "clay", NoTaps, "THROUGH"),
            "ground" => new("mesh", "ground", taps, maps, lamps, "DRY"),
            "shore" => new("mesh", "ground", taps, maps, lamps, "SHORE"),
            "pond" => new("mesh", "ground", taps, maps, lamps, "WATER"),
            "paint" => new("mesh", "ground", NoTaps, "PAINT"),
            "outline" => new("mesh", "outline", NoTaps, "OUTLINE"),
            "shadow" => new("mesh", "shadow", NoTaps),
            "PlanarShadow" or "PlaneShadow" or "PlaneShadowCaster" => new("flatten", "flatten", NoTaps, name),
            "flat" => new("flat", "flat", NoTaps),
            "scenery" => new("present", "scenery", taps),
            "present" => new("present", "present", NoTaps, quality.Scale switch { < 1 => "UPSCALE", 1 => "SMOOTH", _ => "PLAIN" }),
            _ => throw new ArgumentException($"there is no shader '{name}'"),
        };
        compiled[(name, hasLamps)] = shader;
        return shader;
    }

    /// <summary>Those that differ with the quality, or all.</summary>
    public static void Unload(bool all) {
        foreach (var (key, shader) in compiled) {
            // These are the same at every quality, and their first use takes long.
            if (!all && key.Name is "paint" or "shadow" or "flat" or "through") continue;
            shader.Unload();
            compiled.Remove(key);
        }
    }
}
