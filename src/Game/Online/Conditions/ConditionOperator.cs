namespace Lanternwood.Game;

public enum ConditionOperator { 等于, 不等于, 大于, 小于, 大于等于, 小于等于, 字串等于, 字串包含, 字串包含于, 字串包含于逗号组, 字串异步包含于网络组, 并且, 或者, 取反 }
