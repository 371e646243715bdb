using System.Numerics;

namespace Emberwold.Engine;

/// <summary>One of the <see cref="HeldFeet"/>.</summary>
internal sealed class HeldFoot(Transform tip, float height, float legLength)
{
    /// <summary>What touches the ground: toes or a paw. The bone above it is the leg's end.</summary>
    public Transform Tip => tip;

    /// <summary>Of the tip over the ground while the foot stands, in the body's own measure.</summary>
    public float Height => height;

    /// <summary>Of its two long bones, in the body's own measure.</summary>
    public float LegLength => legLength;

    /// <summary>Where the clip has the tip and the leg's end in this frame, as if the ground were level.</summary>
    public Vector3 ClipTip;
    public Vector3 ClipEnd;

    /// <summary>Where the foot stands: in the world, or on what moves with it.</summary>
    public Vector3 Place;
    public Transform? Carrier;
    public bool IsHeld;

    /// <summary>The clip has had it in the air since it was last held.</summary>
    public bool WasUp;

    /// <summary>How far the foot is from where the clip has it, on the level.</summary>
    public Vector3 Shift;

    /// <summary>Above 0 while it makes a step of its own.</summary>
    public float Step;

    /// <summary>The height of the ground below it, in the world, and where that leans to.</summary>
    public float Ground;
    public Vector3 Slope = Vector3.UnitY;
    public float WantedGround;
    public Vector3 WantedSlope = Vector3.UnitY;
}
