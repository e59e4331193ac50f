using Lanternwood.Engine;

namespace Lanternwood.Bench;

/// <summary>Integrated loudness (ITU-R BS.1770) and true peak of a stereo signal.</summary>
internal sealed class LoudnessMeter {
    /// <summary>A gating block is four of these.</summary>
    private const int StepLength = Studio.Rate / 10;
    private const int Phases = 4, Reach = 6;
    private const float Silence = -70, RelativeGate = -10;

    private static readonly float[][] interpolators = [.. Enumerable.Range(1, Phases - 1).Select(static phase => Interpolator((float)phase / Phases))];

    private readonly Channel[] channels = [new(), new()];
    private readonly List<double> steps = [];
    private double energy;
    private int count;

    /// <summary>dB of full scale, also between the samples.</summary>
    public double Peak => 20 * Math.Log10(Math.Max(channels.Max(static channel => channel.Peak), 1e-6));

    /// <summary>LUFS.</summary>
    public double Loudness {
        get {
            var blocks = Enumerable.Range(0, Math.Max(steps.Count - 3, 0)).Select(i => steps.Skip(i).Take(4).Average()).Where(static block => Decibel(block) > Silence).ToList();
            if (blocks.Count == 0) return Silence;
            double gate = Decibel(blocks.Average()) + RelativeGate;
            return Decibel(blocks.Where(block => Decibel(block) > gate).Average());
        }
    }

    public void Add(ReadOnlySpan<float> stereo) {
        for (int i = 0; i < stereo.Length; i++) {
            double weighted = channels[i % 2].Next(stereo[i]);
            energy += weighted * weighted;
            if (++count % (StepLength * 2) != 0) continue;
            steps.Add(energy / StepLength);
            energy = 0;
        }
    }

    private static double Decibel(double energy) => -0.691 + 10 * Math.Log10(energy + 1e-12);

    /// <summary>A windowed sinc that gives the value so far behind the middle sample.</summary>
    private static float[] Interpolator(float offset) => [.. Enumerable.Range(1 - Reach, Reach * 2).Select(i => {
        float distance = MathF.PI * (i - offset);
        return MathF.Sin(distance) / distance * (0.5f + 0.5f * MathF.Cos(distance / Reach));
    })];

    private sealed class Channel {
        // The two K-weighting filters at 44.1 kHz: a shelf for the head, a high pass for the ear.
        private readonly Biquad shelf = new(1.530841230050348, -2.650979995154729, 1.1690790799215869, -1.6636551132560204, 0.7125954280732254);
        private readonly Biquad highPass = new(1, -2, 1, -1.9891696736297957, 0.9891990357870394);
        private readonly float[] latest = new float[Reach * 2];

        public float Peak { get; private set; }

        public double Next(float sample) {
            latest.AsSpan(1).CopyTo(latest);
            latest[^1] = sample;
            Peak = MathF.Max(Peak, MathF.Abs(sample));
            // Between two quiet samples no peak can hide.
            if (MathF.Max(MathF.Abs(latest[Reach - 1]), MathF.Abs(latest[Reach])) > Peak / 2) {
                foreach (float[] taps in interpolators) Peak = MathF.Max(Peak, MathF.Abs(taps.Zip(latest, static (tap, value) => tap * value).Sum()));
            }
            return highPass.Next(shelf.Next(sample));
        }
    }

    private sealed class Biquad(double b0, double b1, double b2, double a1, double a2) {
        private double first, second;

        public double Next(double value) {
            double result = b0 * value + first;
            first = b1 * value - a1 * result + second;
            second = b2 * value - a2 * result;
            return result;
        }
    }
}
