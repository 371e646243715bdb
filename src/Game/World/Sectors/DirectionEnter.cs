namespace Emberwold;

/// <summary>The borders of a sector: left is −z, right +z, forward −x and back +x. The small ones lie farther within.</summary>
public enum DirectionEnter
{
    Left,
    Right,
    Forward,
    Back,
    LeftSmall,
    RightSmall,
    ForwardSmall,
    BackSmall,
}
