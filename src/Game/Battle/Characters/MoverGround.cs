namespace Lanternwood.Game;

public sealed class MoverGround : MoverBase {
    [Hidden] public Agent? nav;
}
