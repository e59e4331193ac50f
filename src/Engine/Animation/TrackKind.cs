namespace Lanternwood.Engine;

internal enum TrackKind { At, Turn, Size, Field }
