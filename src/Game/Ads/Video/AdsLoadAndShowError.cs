namespace Lanternwood.Game;

public enum AdsLoadAndShowError { ShowFail, LoadFail, NoNet, AdsSceneError }
