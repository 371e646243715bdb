using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How the fingers of one hand are bent: three joints for each of the four fingers, then the thumb's, each relative to the bone
/// above it, so that two shapes can be blended.
/// </summary>
internal sealed class HandShape
{
    public const int Thumb = 12;

    public Quaternion[] Joints { get; } = new Quaternion[15];

    /// <summary>
    /// Fingers bent alike, in degrees; the thumb points where it is told, in the space of a right hand. Side is 1 for the right hand.
    /// </summary>
    public static HandShape Of(float side, float first, float second, float third, Vector3 thumb, float thumbBend = 15f, float fan = 3f)
    {
        var shape = new HandShape();
        for (int finger = 0; finger < 4; finger++)
        {
            float more = finger * 3f;
            shape.SetFinger(finger, side, (1.5f - finger) * fan, first + more, second + more, third);
        }

        Vector3 way = Turn.Normal(thumb * new Vector3(side, 1f, 1f));
        shape.Joints[Thumb] = Turn.Between(Vector3.UnitZ, Vector3.UnitX * side, way, new Vector3(side * 0.4f, 0.9f, 0f));
        shape.Joints[Thumb + 1] = Turn.Y(-side * thumbBend);
        shape.Joints[Thumb + 2] = Turn.Y(-side * thumbBend);
        return shape;
    }

    /// <summary>A hand that holds nothing.</summary>
    public static HandShape Open(float side) => Of(side, 18f, 24f, 12f, new Vector3(-0.35f, 0.62f, 0.7f));

    public static HandShape Blend(HandShape a, HandShape b, float share)
    {
        if (share <= 0f || ReferenceEquals(a, b))
        {
            return a;
        }

        var shape = new HandShape();
        for (int i = 0; i < shape.Joints.Length; i++)
        {
            shape.Joints[i] = Quaternion.Slerp(a.Joints[i], b.Joints[i], share);
        }

        return shape;
    }

    public void SetFinger(int finger, float side, float spread, float first, float second, float third)
    {
        Joints[finger * 3] = Turn.X(-spread) * Turn.Y(-side * first);
        Joints[(finger * 3) + 1] = Turn.Y(-side * second);
        Joints[(finger * 3) + 2] = Turn.Y(-side * third);
    }

    public void Apply(RigPose pose, string side)
    {
        Quaternion hand = pose.GetRotation("hand" + side);
        for (int finger = 0; finger < 5; finger++)
        {
            string name = finger < 4 ? ArmsRig.Fingers[finger] : "thumb";
            Quaternion rotation = hand;
            for (int link = 0; link < 3; link++)
            {
                rotation = Quaternion.Normalize(rotation * Joints[(finger * 3) + link]);
                pose.Turn($"{name}{link + 1}{side}", rotation);
            }
        }
    }
}
