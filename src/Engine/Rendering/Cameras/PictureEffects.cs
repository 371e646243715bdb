using System;

namespace Emberwold.Engine;

/// <summary>What the picture of the world has beyond plain shapes in their light.</summary>
[Flags]
public enum PictureEffects
{
    None = 0,

    /// <summary>Round lamps and fires.</summary>
    Glow = 1,

    /// <summary>Water bends what it mirrors.</summary>
    Ripples = 2,

    /// <summary>Fine strokes on the ground.</summary>
    Strokes = 4,

    /// <summary>Things have the grain of what they are made of.</summary>
    Textures = 8,

    /// <summary>The ground's colours run into each other.</summary>
    Blends = 16,

    All = Glow | Ripples | Strokes | Textures | Blends,
}
