using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// Seats and places of work lie beside all ways. The body goes there and back over some tenths of a second, and the mind with it,
/// so that a save knows where he sat. The agent stays where he came from: others go round him, and nobody gets up onto a table.
/// </content>
public sealed partial class RootMotionsParametersSetuper
{
    private const float Seconds = 0.45f;

    /// <summary>From 0 on the ways to 1 at his place.</summary>
    private float away;
    private Vector3 seatPlace;
    private float seatYaw;

    /// <summary>Where he comes from. Others may have kept him off the entrance.</summary>
    private Vector3 start;

    private DynamicObjectMarker? Seat => baseScript == null ? null : baseScript.animationScript.seat.IfExists();

    /// <summary>Then his head goes by the clip, unless something catches his eye.</summary>
    private bool IsLostInWork => baseScript != null && baseScript.animationScript.IsHeld
        && (baseScript.IsAsleep || (baseScript.animationScript.LookPoint is null && !baseScript.HasPlayerInViewField));

    /// <summary>Puts who has been loaded back on his seat.</summary>
    public void SitAtOnce(DynamicObjectMarker seat)
    {
        away = 1f;
        (seatPlace, seatYaw) = (seat.Transform.Position, seat.Transform.EulerAngles.Y);
        Quaternion rotation = Angles.ToRotation(0f, seatYaw, 0f);
        Transform.SetPose(seatPlace, rotation);
        agent.Transform.SetPose(seatPlace, rotation);
    }

    private bool IsBesideWays(Quaternion turn, float seconds)
    {
        DynamicObjectMarker? seat = Seat;
        if (seat != null)
        {
            (seatPlace, seatYaw) = (seat.Transform.Position, seat.Transform.EulerAngles.Y);
            start = away > 0f ? start : Transform.Position;
            away = MathF.Min(1f, away + (seconds / Seconds));
            agent.NextPosition = seat.Entrance;
        }
        else if (away > 0f)
        {
            away = MathF.Max(0f, away - (seconds / Seconds));
            start = agent.NextPosition;
        }
        else
        {
            return false;
        }

        float share = away * away * (3f - (2f * away));
        Quaternion rotation = Quaternion.Normalize(turn * Transform.Rotation);
        if (seat != null)
        {
            rotation = Quaternion.Slerp(rotation, Angles.ToRotation(0f, seatYaw, 0f), share);
        }

        Vector3 place = Vector3.Lerp(start, seatPlace, share);
        Transform.SetPose(place, rotation);
        agent.Transform.SetPose(place, rotation);
        lead = default;
        return true;
    }
}
