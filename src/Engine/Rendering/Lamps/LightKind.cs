namespace Emberwold.Engine;

public enum LightKind
{
    /// <summary>Shines everywhere along the forward axis of its entity. The first one counts.</summary>
    Sun,

    /// <summary>Shines to all sides.</summary>
    Point,

    /// <summary>Shines along the forward axis, within an angle.</summary>
    Spot,
}
