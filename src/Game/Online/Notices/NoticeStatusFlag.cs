namespace Lanternwood.Game;

/// <summary>Bits: not received, unread, read, claimed, expired, deleted by the player, deleted by the system, other.</summary>
public enum NoticeStatusFlag { 未收到, 未阅读, 已阅读, 已领取, 已过期, 玩家已删除, 系统已删除, 其他 }
