namespace Lanternwood.Engine;

public enum WaveForm { Sine, Triangle, Saw, Square, Noise, Dust, Pluck }
