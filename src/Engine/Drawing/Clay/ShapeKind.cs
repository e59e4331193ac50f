namespace Lanternwood.Engine;

internal enum ShapeKind { Ball, Rod, Bow, Box, Disc, Ring, Gem }
