namespace Lanternwood.Game;

public struct EffectNum {
    public float effect_f;
    public int effect_i;
}
