namespace Lanternwood.Game;

public enum Event_Type { 咕噜噜转盘 = 1, 女巫的契约, 仙女的祝福, 恶名通缉, 捣蛋鬼的游戏, 诅咒祭坛, 恶魔契约, 咕噜噜转盘广告版, 仙女的祝福广告版, 女巫的契约钻石版 }
