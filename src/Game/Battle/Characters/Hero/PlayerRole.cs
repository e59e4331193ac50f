namespace Lanternwood.Game;

public enum PlayerRole { ALICE = 1, ALIBABA, LittleRedRidingHood, Elsa, Bobby }
