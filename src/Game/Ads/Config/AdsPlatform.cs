namespace Lanternwood.Game;

public enum AdsPlatform : byte { Facebook = 1, Admob, Vungle, Engine, Mobvista, IronSource, Max, Union, Vigame, Potting = 11, VekChannel = 99 }
