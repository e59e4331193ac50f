namespace Lanternwood.Engine;

/// <summary>A piece of a model that moves as one.</summary>
public sealed class ModelPart {
    private readonly Model model;
    private readonly int index;
    internal readonly Lump[] Lumps;

    internal ModelPart(Model model, int index, string name, ModelPart? above,
        Vector3 joint, Quaternion turn, string material, IEnumerable<Lump> lumps) {
        (this.model, this.index, Name, Above, Joint, Turn, Material) = (model, index, name, above, joint, turn, material);
        Lumps = [.. lumps];
    }

    public string Name { get; }
    /// <summary>The part this one hangs on.</summary>
    public ModelPart? Above { get; }
    /// <summary>Its joint, in the model's space.</summary>
    public Vector3 Joint { get; }
    /// <summary>How it is held at rest.</summary>
    public Quaternion Turn { get; }
    /// <summary>The kind of its material.</summary>
    public string Material { get; }

    /// <summary>From the part's own space to the model's, while no clip moves it.</summary>
    internal Matrix4x4 RestPose {
        get {
            var local = Matrix4x4.CreateFromQuaternion(Turn) * Matrix4x4.CreateTranslation(Joint - (Above?.Joint ?? Vector3.Zero));
            return Above is null ? local : local * Above.RestPose;
        }
    }

    /// <summary>Whether it is the other part or hangs somewhere below it.</summary>
    internal bool HangsOn(ModelPart other) => this == other || Above?.HangsOn(other) == true;

    /// <summary>None until the background has made it; asking begins that.</summary>
    public Mesh? Mesh => model.Meshes?[index];
}
