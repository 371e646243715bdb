namespace Emberwold.Engine;

/// <summary>How a sprite stands in the world; in the order of Billboard.vert.</summary>
public enum BillboardShape : ushort
{
    FacesEye,

    /// <summary>Turned about its own axis towards the eye, with its head where the axis points.</summary>
    Streak,

    /// <summary>As a streak, but the same from end to end.</summary>
    Beam,

    Lies,
}
