using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>A corner of a flat shape. The colour is red, green, blue and alpha in the order of the bytes.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct OverlayCorner(Vector3 Position, Vector2 Uv, uint Color);
