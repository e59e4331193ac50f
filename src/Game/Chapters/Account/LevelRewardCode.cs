namespace Lanternwood.Game;

public enum LevelRewardCode {
    Coins = 1, Diamonds, ExtraSkill, WishByAd, Talents, Skill, Hero, WeaponScrolls, RingScrolls, ArmourScrolls, ShoeScrolls, Tickets,
}
