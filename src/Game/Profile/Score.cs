namespace Lanternwood.Game;

public sealed class Score {
    public int maxChapter, maxLv;
}
