namespace Lanternwood.Game;

public enum VekPayUserType { 未定义, 小R = 20, 中R, 大R, 巨R }
