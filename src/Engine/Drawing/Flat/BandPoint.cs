using System.Runtime.InteropServices;
using Raylib_cs;

namespace Lanternwood.Engine;

/// <summary>A point of a band with its width and colour there, and how far along it lies.</summary>
internal readonly record struct BandPoint(Vector3 Place, float Width, Color Color, float Along);
