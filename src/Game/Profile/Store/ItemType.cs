namespace Lanternwood.Game;

/// <summary>Stackable items: endless ticket, upgrade scrolls by slot, revive scroll, reforge stone, medal.</summary>
public enum ItemType { 无尽门票 = 1, 武器强化劵, 戒指强化劵, 防具强化劵, 鞋子强化劵, 复活卷轴, 洗炼石 = 8, 项链强化劵, 裤子强化劵, 勋章 }
