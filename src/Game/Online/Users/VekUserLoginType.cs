namespace Lanternwood.Game;

/// <summary>Who the user is: the save itself, the channel's player, or our own account.</summary>
public enum VekUserLoginType { 存档ID, 渠道原生, 自有登录 }
