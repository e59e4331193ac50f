namespace Lanternwood.Engine;

/// <summary>Chooses the quality by how long frames really take: down as soon as they are late, up again after a calm while.</summary>
/// <param name="refreshRate">The monitor's. On one slower than usual, longer frames are in time.</param>
public sealed class Pace(int levels, int level, int refreshRate = Pace.UsualRate) {
    private const int UsualRate = 60, Frames = 30, CalmRounds = 10, Backoff = 4;
    private const float VeryLate = 1 / 20f;

    /// <summary>1.3 refreshes. Not 1.25: that is just what three refreshes at 144 Hz take.</summary>
    private readonly float late = 1.3f / Math.Min(refreshRate, UsualRate);
    private readonly float[] lengths = new float[Frames];
    private int count, calm, patience = CalmRounds;
    private bool hasRisen;
    /// <summary>The level that it last rose from, which was in time. The lowest at first and after a fall.</summary>
    private int calmLevel;

    public int Level { get; private set; } = level;

    /// <summary>Takes in a frame's length in seconds.</summary>
    /// <param name="isSeen">A better quality makes one long frame, so it waits until the picture is covered.</param>
    public void Tell(float length, bool isSeen = false) {
        if (!isSeen && calm >= patience && Level < levels - 1) {
            calmLevel = Level;
            Level++;
            calm = 0;
            hasRisen = true;
        }
        lengths[count++] = length;
        if (count < Frames) return;
        count = 0;
        // The median: a single long frame, when something is loaded, says nothing.
        Array.Sort(lengths);
        float median = lengths[Frames / 2];
        if (median > late) {
            calm = 0;
            if (Level == 0) return;
            // Exponential backoff, so that the quality does not change to and fro. Until it has risen, only the start was slow.
            if (hasRisen) patience *= Backoff;
            Level = median > VeryLate ? calmLevel : Level - 1;
            calmLevel = 0;
        }
        else calm++;
    }
}
