namespace Emberwold.Engine;

/// <summary>What can be given a goal.</summary>
public enum Limb
{
    LeftFoot,
    RightFoot,
    LeftHand,
    RightHand,
}
