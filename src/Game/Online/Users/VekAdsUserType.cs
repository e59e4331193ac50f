namespace Lanternwood.Game;

public enum VekAdsUserType { 未定义, 小A = 10, 中A, 大A, 巨A }
