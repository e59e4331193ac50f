namespace Lanternwood.Game;

/// <summary>All props of a run: gains from 101, curses from 501, one for each hero from 1001, buffs that wear off from 2001.</summary>
public enum Prop_Item {
    魔镜 = 101, 阿拉灯神灯, 替身玩偶, 护身符, 新鲜的苹果, 勇气, 金斧头, 银斧头, 铜斧头, 毒药瓶, 闪电, 火柴, 冰晶, 仙女的魔药, 蓝天仙子的祝福, 屠龙剑, 烤熟的火鸡, 钢笔尖,
    骑士盾, 幸运星, 橡胶果实, 隐形斗篷,
    皇帝的新衣 = 501, 纺车针, 疯狂面具, 魔女的药, 腐烂的火鸡, 毒苹果, 磨损的斧头, 诅咒手套, 倒霉蛋, 霉运星, 巫婆的灵药, 沉重枷锁,
    爱丽丝专属 = 1001, 阿里巴巴专属, 小红帽专属, 艾莎专属, 托尔专属,
    穿墙小 = 2001, 水上漂小, 洞察小, 枯萎光环小, 子弹减速小, 缩小, 虚弱, 强壮, 祝福, 守护, 擒王,
}
