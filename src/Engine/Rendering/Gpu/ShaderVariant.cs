using System;

namespace Emberwold.Engine;

/// <summary>What a mesh's program has to do beside what its material asks for.</summary>
[Flags]
internal enum ShaderVariant
{
    Plain = 0,
    Textured = 1,
    Lights = 2,
    Shadows = 4,

    /// <summary>Nothing but the shadow map's depth.</summary>
    Depth = 8,

    /// <summary>The corners have their places in the world already.</summary>
    Grass = 16,

    /// <summary>A shape on bones: its facets find normals of their own, and its corners can shine.</summary>
    Body = 32,

    /// <summary>Water is as smooth as a mirror.</summary>
    Undistorted = 64,

    /// <summary>What has a texture shows its mean colour instead.</summary>
    TexturesOff = 128,

    /// <summary>The torch's beam reaches the place.</summary>
    Torch = 256,

    /// <summary>Lamps shine through everything.</summary>
    OpenLamps = 512,
}
