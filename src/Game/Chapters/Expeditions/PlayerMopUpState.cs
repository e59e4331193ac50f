namespace Lanternwood.Game;

public enum PlayerMopUpState { MopUpIng, NotMopUp }
