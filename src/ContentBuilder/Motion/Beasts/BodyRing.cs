using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A ring of an animal's trunk or head: its middle, and half its width and height. It may have a colour of its own.
/// </summary>
internal readonly record struct BodyRing(float Z, float Y, float Width, float Height, Vector3? Color = null);
