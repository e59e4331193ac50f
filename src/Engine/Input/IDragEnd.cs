namespace Lanternwood.Engine;

public interface IDragEnd { void OnDragEnd(PointerEvent e); }
