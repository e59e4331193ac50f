namespace Lanternwood.Engine;

/// <summary>One sounding part of a voice: a wave, its envelope and what shapes it. Times in seconds.</summary>
public sealed class Layer(WaveForm form) {
    public readonly WaveForm Form = form;
    /// <summary>Hertz. For dust: grains a second.</summary>
    public Curve Pitch = Curve.Note;
    public Curve Volume = Curve.One;
    public float At, Attack = 0.002f, Hold, Fall = 0.2f, Sustain;
    /// <summary>Above 0: the note ends when it is let go.</summary>
    public float Release;
    /// <summary>How long curves take; 0: the whole layer.</summary>
    public float Glide;
    public Curve? Low, High, Band;
    public float Q = 0.7f;
    /// <summary>Frequency modulation: the modulator's frequency as a multiple of the pitch. For bells, glass and metal.</summary>
    public float FmRatio;
    public Curve FmDepth = Curve.One;
    public float VibratoRate, VibratoDepth, TremoloRate, TremoloDepth;
    /// <summary>Cents between a left and a right copy.</summary>
    public float Wide;
    public float Pan, Drive;
    public int Repeat = 1;
    public float Gap, Fade = 1;
    /// <summary>How much repeats differ in time, pitch and volume, 0 to 1.</summary>
    public float Stray;

    /// <summary>Seconds that one repeat of the layer lasts, for a note held so long.</summary>
    public float Duration(float held) {
        float ringing = Attack + Hold + Fall;
        if (Sustain > 0) return MathF.Max(held, Attack) + Release;
        return Release > 0 ? MathF.Min(ringing, held + Release) : ringing;
    }

    public float End(float held) => At + (Repeat - 1) * Gap * (1 + Stray / 2) + Duration(held);

    public float Envelope(float time, float held) {
        float level = time < Attack ? time / Attack : 1;
        float falling = time - Attack - Hold;
        if (falling > 0) level = Sustain + (1 - Sustain) * Decay(falling / Fall);
        return Release > 0 && time > held ? level * Decay((time - held) / Release) : level;
    }

    /// <summary>From 1 to silence (-60 dB) at 1.</summary>
    private static float Decay(float progress) => MathF.Exp(-6.9f * progress);
}
