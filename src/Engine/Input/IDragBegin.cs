namespace Lanternwood.Engine;

public interface IDragBegin { void OnDragBegin(PointerEvent e); }
