namespace Lanternwood.Game;

public enum AdsPreloadResult { NowReady, NeedLoading, ErrorByNoNet, ErrorByNoSuchScene }
