namespace Lanternwood.Engine;

public interface IPointerDown { void OnPointerDown(PointerEvent e); }
