namespace Lanternwood.Game;

/// <summary>What the area of a leap's landing does.</summary>
public enum EffectType { VERTIGO, BEAT_BACK, DRAG, SWORDKEE }
