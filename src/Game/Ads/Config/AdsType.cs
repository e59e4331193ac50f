namespace Lanternwood.Game;

public enum AdsType : byte { None, Video, Page, Native, Banner }
