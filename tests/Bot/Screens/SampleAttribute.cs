namespace Lanternwood.Bot;

/// <summary>
/// Marks a static method that sets up a state and opens a screen in it; it may take a <see cref="Screen"/>. The gallery shows it as
/// "panels:METHOD", and the tests inspect it in both languages.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute : Attribute {
    /// <summary>For what is no panel, such as a page of the menu: the panel on top is inspected, or else the whole canvas.</summary>
    public SampleAttribute() { }
    public SampleAttribute(UIPanelType panel) => Panel = panel;

    public UIPanelType? Panel { get; }
    /// <summary>The node to inspect, for an overlay that is no panel.</summary>
    public string? Root { get; set; }
    public Stage In { get; set; }
    /// <summary>Seconds until it is whole.</summary>
    public float Wait { get; set; } = 0.4f;
    /// <summary>Names of labels that are rightly without words in this state.</summary>
    public string[] MayBeEmpty { get; set; } = [];
}
