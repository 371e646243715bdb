using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>
/// How he gets over walls. The clip lifts him, and its length is the time that he takes for it; his way along the link goes by
/// that, since no two walls are equally thick.
/// </content>
public sealed partial class AnimationScript
{
    private const float LinkFade = 0.12f;

    /// <summary>The parts of a move at which his feet leave the ground on this side and reach it on the other.</summary>
    private const float TakesOff = 0.2f;
    private const float Lands = 0.72f;

    /// <summary>Set while he gets over a link of the ways.</summary>
    [RunTimeOnly] public bool onLink;

    private Vector3 linkStart;
    private Vector3 linkEnd;
    private float linkShare;

    public void StartLink(TacticalNavLink.AnimType move, Vector3 end)
    {
        (linkStart, linkEnd, linkShare) = (myAIBodyTransform.Position, end, 0f);
        onLink = true;
        StandStill();
        Act(move.ToString(), LinkFade);
    }

    /// <summary>Where the body is a moment later. It turns to its way while the hands reach for the wall.</summary>
    public (Vector3 Place, Quaternion Rotation) AdvanceOnLink(float seconds)
    {
        linkShare = MathF.Min(1f, linkShare + (seconds / MathF.Max(0.1f, animator.GetNextState(0).Length)));
        onLink = linkShare < 1f;
        Vector3 way = linkEnd - linkStart;
        float yaw = MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
        yaw = Angles.MoveTowards(myAIBodyTransform.EulerAngles.Y, yaw, StrikingTurn * seconds);
        float fallen = Math.Clamp((linkShare - TakesOff) / (Lands - TakesOff), 0f, 1f);
        Vector3 place = Vector3.Lerp(linkStart, linkEnd, linkShare);
        place.Y = float.Lerp(linkStart.Y, linkEnd.Y, fallen * fallen);
        return (place, Angles.ToRotation(0f, yaw, 0f));
    }
}
