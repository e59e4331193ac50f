namespace Lanternwood.Game;

public sealed class MoverFly : MoverBase;
