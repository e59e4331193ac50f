namespace Lanternwood.Engine;

/// <summary>Where something lies in its rectangle, row by row from the top.</summary>
public enum Align { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }
