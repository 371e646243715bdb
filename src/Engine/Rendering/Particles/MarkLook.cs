namespace Emberwold.Engine;

/// <summary>The pictures of Textures/Marks, in its order.</summary>
public enum MarkLook
{
    Wood,
    Wood2,
    Stone,
    Stone2,
    Metal,
    Earth,
    Blood,
    Blood2,
    Scorch,
    Veins,
    Ripple,
    Shade,
    Plaster,
    Frost,
    Moss,
    Ring,
}
