namespace Lanternwood.Game;

public enum AdBadgeState { AdsRemoved = 1, AdReady = 2, PayDiamonds = 3 }
