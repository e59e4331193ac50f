namespace Lanternwood.Engine;

/// <summary>Chooses the quality by how long frames really take: down as soon as they are late, up again after a calm while.</summary>
public sealed class Pace(int levels, int level) {
    private const int Frames = 30, CalmRounds = 10;
    private const float Late = 1 / 48f, VeryLate = 1 / 20f;

    private readonly float[] lengths = new float[Frames];
    private int count, calm, best = levels - 1;

    public int Level { get; private set; } = level;

    /// <summary>Takes in a frame's length in seconds.</summary>
    public void Tell(float length) {
        lengths[count++] = length;
        if (count < Frames) return;
        count = 0;
        // The median: a single long frame, when something is loaded, says nothing.
        Array.Sort(lengths);
        float usual = lengths[Frames / 2];
        if (usual > Late) {
            // A level that was too much once is not tried again.
            best = Math.Max(Level - 1, 0);
            Level = usual > VeryLate ? 0 : best;
            calm = 0;
        }
        else if (Level < best && ++calm == CalmRounds) {
            Level++;
            calm = 0;
        }
    }
}
