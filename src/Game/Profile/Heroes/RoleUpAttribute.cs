namespace Lanternwood.Game;

public enum RoleUpAttribute { 生命, 攻击, 防御 }
