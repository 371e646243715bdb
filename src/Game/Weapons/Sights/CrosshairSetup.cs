using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What a weapon puts into the middle of the screen. What isn't aimed from the hip has no picture.</summary>
public sealed class CrosshairSetup
{
    [Authored] private Sprite? sprite;

    /// <summary>In layout units.</summary>
    [Authored] private Vector2 size = new(30f);

    public Sprite? Sprite => sprite;

    public Vector2 Size => size;
}
