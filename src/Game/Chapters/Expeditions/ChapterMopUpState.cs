namespace Lanternwood.Game;

public enum ChapterMopUpState { Lock, CanMopUp, MopUpDoing, MopUpEnd }
