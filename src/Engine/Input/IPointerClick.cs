namespace Lanternwood.Engine;

/// <summary>Pressed and let go over the same widget, without a drag.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent e); }
