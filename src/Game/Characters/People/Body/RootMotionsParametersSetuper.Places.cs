using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// Seats and places of work lie beside all ways. The body goes there and back by itself, and the mind with it, so that a save
/// knows where he sat. The agent stays at the entrance: nobody gets up onto a table.
/// </content>
public sealed partial class RootMotionsParametersSetuper
{
    private const float Seconds = 0.45f;

    /// <summary>Metres a second.</summary>
    private const float Fastest = 1.5f;

    /// <summary>From 0 on the ways to 1 at his place.</summary>
    private float away;
    private Vector3 seatPlace;
    private float seatYaw;

    /// <summary>Where he comes from. Others may have kept him off the entrance.</summary>
    private Vector3 start;

    /// <summary>He walks by himself, and hasn't sat down yet.</summary>
    private bool isComing;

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

    private bool IsBesideWays(Vector3 velocity, Quaternion turn, float seconds)
    {
        if (baseScript != null && baseScript.animationScript.BesideWays is { } goal)
        {
            // Straight, however he turns: there may be a wall on both sides.
            Vector3 way = goal - Transform.Position;
            float part = (velocity with { Y = 0f }).Length() * seconds / MathF.Max(way.Length(), 0.01f);
            seatPlace = Transform.Position + (way * MathF.Min(1f, part));
            (away, isComing) = (1f, true);
            Put(seatPlace, Quaternion.Normalize(turn * Transform.Rotation));
            return true;
        }

        DynamicObjectMarker? seat = Seat;
        if (seat != null)
        {
            (seatPlace, seatYaw) = (seat.Transform.Position, seat.Transform.EulerAngles.Y);
            (away, isComing) = (isComing ? 0f : away, false);
            start = away > 0f ? start : Transform.Position;
            away = MathF.Min(1f, away + GetStep(seconds));
            agent.NextPosition = seat.Entrance;
        }
        else if (away > 0f)
        {
            (start, isComing) = (agent.NextPosition, false);
            away = MathF.Max(0f, away - GetStep(seconds));
        }
        else
        {
            return false;
        }

        float share = away * away * (3f - (2f * away));
        Quaternion rotation = Quaternion.Normalize(turn * Transform.Rotation);
        if (seat != null)
        {
            float yaw = seatYaw + baseScript!.animationScript.TurnFromWork;
            rotation = Quaternion.Slerp(rotation, Angles.ToRotation(0f, yaw, 0f), share);
        }

        Put(Vector3.Lerp(start, seatPlace, share), rotation);
        return true;
    }

    private float GetStep(float seconds) => seconds / MathF.Max(Seconds, Vector3.Distance(start, seatPlace) / Fastest);

    private void Put(Vector3 place, Quaternion rotation)
    {
        Transform.SetPose(place, rotation);
        agent.Transform.SetPose(place, rotation);
        lead = default;
    }
}
