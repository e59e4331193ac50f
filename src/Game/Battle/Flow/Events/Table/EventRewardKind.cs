namespace Lanternwood.Game;

public enum EventRewardKind { Coins = 1, Skill, Prop, Diamonds, Material, Equipment }
