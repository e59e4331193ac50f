namespace Lanternwood.Game;

public sealed class ChapterRewardUnit {
    [Ordinal(0)] public ChapterRewardType type;
    [Ordinal(1)] public int num;
}
