namespace Lanternwood.Engine;

/// <summary>One moving value of one part of a model.</summary>
internal sealed class Track {
    public required string Part;
    public TrackKind Kind;
    /// <summary>The only number moved, or -1 for all.</summary>
    public int Axis = -1;
    /// <summary>"alpha" or "Image.alpha".</summary>
    public string Field = "";
    public TrackKey[] Keys = [];
    /// <summary>Left limbs mirror the right ones.</summary>
    public Vector4 Sign = Vector4.One;
    /// <summary>Runs half a clip later.</summary>
    public bool Alternate;

    /// <summary>The value at a moment; <paramref name="rest"/> stands where the text gives no value.</summary>
    public Vector4 At(float time, float length, Vector4 rest) {
        if (Alternate && length > 0) time = (time + length / 2) % length;
        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time) next++;
        if (next == 0) return Value(0);
        if (next == Keys.Length) return Value(next - 1);
        ref readonly var to = ref Keys[next];
        float since = Keys[next - 1].Time;
        return Vector4.Lerp(Value(next - 1), Value(next), to.Ease.At((time - since) / (to.Time - since)));

        Vector4 Value(int index) => Keys[index].AtRest ? rest : Keys[index].Value * Sign;
    }
}
