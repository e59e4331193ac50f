namespace Lanternwood.Game;

public delegate void EventCallback(GameEvent e);
