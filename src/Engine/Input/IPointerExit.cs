namespace Lanternwood.Engine;

/// <summary>The pointer left the widget.</summary>
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
