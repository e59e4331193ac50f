namespace Lanternwood.Game;

/// <summary>All props of a run: gains from 101, curses from 501, one for each hero from 1001, buffs that wear off from 2001.</summary>
public enum Prop_Item {
    魔镜 = 101, // Magic Mirror
    阿拉灯神灯, // Genie's Lamp
    替身玩偶, // Stand-in Doll
    护身符, // Amulet
    新鲜的苹果, // Fresh Apple
    勇气, // Courage
    金斧头, // Golden Axe
    银斧头, // Silver Axe
    铜斧头, // Bronze Axe
    毒药瓶, // Poison Bottle
    闪电, // Lightning
    火柴, // Little Match
    冰晶, // Ice Crystal
    仙女的魔药, // Fairy Potion
    蓝天仙子的祝福, // Fairy's Blessing
    屠龙剑, // Dragon Slayer
    烤熟的火鸡, // Roast Turkey
    钢笔尖, // Pen Nib
    骑士盾, // Knight's Shield
    幸运星, // Lucky Star
    橡胶果实, // Rubber Fruit
    隐形斗篷, // Invisibility Cloak
    皇帝的新衣 = 501, // Emperor's Clothes
    纺车针, // Spindle
    疯狂面具, // Mad Mask
    魔女的药, // Witch's Brew
    腐烂的火鸡, // Rotten Turkey
    毒苹果, // Poisoned Apple
    磨损的斧头, // Worn Axe
    诅咒手套, // Cursed Glove
    倒霉蛋, // Rotten Luck
    霉运星, // Unlucky Star
    巫婆的灵药, // Hag's Elixir
    沉重枷锁, // Heavy Shackles
    爱丽丝专属 = 1001, // Pocket Watch
    阿里巴巴专属, // Thief's Shadow
    小红帽专属, // Bag of Pranks
    艾莎专属, // Winter Crown
    托尔专属, // Giant’s Hammer
    穿墙小 = 2001, // Ghost Step
    水上漂小, // Lily Shoes
    洞察小, // Trap Map
    枯萎光环小, // Wilted Flower
    子弹减速小, // Snail Charm
    缩小, // Shrinking Cake
    虚弱, // Weakness
    强壮, // Strength
    祝福, // Blessing
    守护, // Protection
    擒王, // King Catcher
}
