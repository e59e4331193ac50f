namespace Lanternwood.Engine;

/// <summary>A component that sets sizes or places of widgets.</summary>
public abstract class LayoutPart : Component {
    protected internal override void OnEnabled() => Layout.Add(this);
    protected internal override void OnDisabled() => Layout.Remove(this);
    protected internal abstract void Arrange(Rect rect);
}
