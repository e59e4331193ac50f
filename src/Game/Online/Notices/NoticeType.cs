namespace Lanternwood.Game;

/// <summary>Announcement, mail, compensation, benefit, other.</summary>
public enum NoticeType { 公告, 邮件, 补偿, 福利, 其他 }
