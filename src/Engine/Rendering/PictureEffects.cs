using System;

namespace Emberwold.Engine;

/// <summary>What lies over the plain picture of the world.</summary>
[Flags]
public enum PictureEffects
{
    None = 0,

    /// <summary>Round lamps and fires.</summary>
    Glow = 1,

    /// <summary>Darker corners.</summary>
    Vignette = 2,

    All = Glow | Vignette,
}
