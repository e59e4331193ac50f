namespace Lanternwood.Engine;

public interface IDrag { void OnDrag(PointerEvent e); }
