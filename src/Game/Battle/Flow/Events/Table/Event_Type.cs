namespace Lanternwood.Game;

/// <summary>
/// Wheel of fortune, witch, fairy, soldier, rascal, cursed altar, demon; then the wheel and the fairy for an ad, and the witch for diamonds.
/// </summary>
public enum Event_Type { 咕噜噜转盘 = 1, 女巫的契约, 仙女的祝福, 恶名通缉, 捣蛋鬼的游戏, 诅咒祭坛, 恶魔契约, 咕噜噜转盘广告版, 仙女的祝福广告版, 女巫的契约钻石版 }
