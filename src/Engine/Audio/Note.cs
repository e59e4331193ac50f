namespace Lanternwood.Engine;

/// <summary>A note in time. Key: 60 is the middle C; a hit without pitch has the key of A4.</summary>
public readonly record struct Note(Voice Voice, int Key, double Start, float Held, float Strength) {
    public const int A4 = 69;

    public float Pitch => 440 * MathF.Pow(2, (Key - A4) / 12f);
}
