namespace Lanternwood.Engine;

/// <summary>Goes to whoever got the press, wherever the pointer is by now.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
