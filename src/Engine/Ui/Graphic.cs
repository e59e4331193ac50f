namespace Lanternwood.Engine;

/// <summary>Something that a canvas draws in its node's rectangle.</summary>
public abstract class Graphic : Component {
    [Authored] public Color Color = Color.White;
    /// <summary>Touches stop here, even where it is see-through.</summary>
    [Authored] public bool Touchable = true;
    /// <summary>It only adds to the mood, over much of the screen: the lowest quality leaves it out.</summary>
    [Authored] public bool Optional;
    /// <summary>
    /// How it is drawn: "grey" in shades of slate, "glow" adds light, "hole" leaves out a circle of "radius" about "x" and "y" in the node.
    /// None: as it is.
    /// </summary>
    public Material? Material;

    [Authored] public float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    /// <summary>Draws into the node's own space, y up, the pivot at zero. Called every frame; must not allocate or change the scene.</summary>
    protected internal abstract void Paint(Painter painter);
}
