namespace Lanternwood.Engine;

public abstract class Collider : Component { }
