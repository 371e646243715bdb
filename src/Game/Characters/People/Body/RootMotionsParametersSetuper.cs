using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Beside the animator of a person who thinks: his steps move him over the ways, and his agent comes along. In peace his head
/// turns to whom he talks with, or to where he goes.
/// </summary>
public sealed partial class RootMotionsParametersSetuper : Component, IRootMotion, IAnimatorGoals
{
    /// <summary>The layer of the animator in whose turn he looks.</summary>
    private const int LookingLayer = 1;

    [Authored] private NavigationAgent agent = null!;

    /// <summary>Raises the feet over uneven ground, if he has it.</summary>
    [Authored] private FootIK? ik;

    /// <summary>The part of the way to the body that the agent comes along, by its metres. At 1 it stays with the body.</summary>
    [Authored] private Curve lerpAmountOverDistance = Curve.Linear(0f, 0f, 1f, 1f);

    /// <summary>The head, from where he looks.</summary>
    [Authored] private Transform headPosition = null!;

    /// <summary>How much he turns his head, by the part of a half turn that is missing.</summary>
    [Authored] private Curve lookWeightOverAngle = Curve.Linear(0f, 1f, 0.6f, 0f);

    /// <summary>The same by the metres to the point that he looks at.</summary>
    [Authored] private Curve lookWeightOverDistance = Curve.Linear(0f, 0f, 0.6f, 2f);
    [Authored] private bool lookIkEnabled = true;

    private BaseScript? baseScript;
    private WeaponAimer? gaze;
    private NPCPositionSaver? saver;
    private Vector3? lookAtPosition;

    /// <summary>How far the last step has left the body ahead of its agent.</summary>
    private Vector3 lead;

    private float Offset => ik == null ? 0f : ik.Offset;

    public void OnRootMotion(Vector3 velocity, Quaternion turn, float seconds)
    {
        if (!agent.IsLive)
        {
            return;
        }

        if (IsOnLink(seconds) || IsBesideWays(velocity, turn, seconds))
        {
            return;
        }

        agent.BaseOffset = Offset + (velocity.Y * seconds);
        Vector3 place = agent.NextPosition;

        // Others may have pushed an agent that only plans: then the body gives way with it.
        Vector3 start = agent.UpdatesPosition ? Transform.Position : place + lead;
        Vector3 wanted = (start + (velocity * seconds)) with { Y = place.Y };

        // Only the height of the found ground counts: beside a wall the nearest ground may be where he stands, and he would
        // never leave.
        Vector3 body = FindGround(wanted, out Vector3 ground) ? wanted with { Y = ground.Y } : wanted;
        body.Y += Offset;
        float share = Math.Clamp(lerpAmountOverDistance.Evaluate(Vector3.Distance(place, body)), 0f, 1f);
        Vector3 follow = Vector3.Lerp(place, body, share);
        agent.NextPosition = follow;
        Vector3 followed = agent.IsOnMesh ? agent.NextPosition : follow;

        // Where the agent can't go, neither can the body.
        body += (followed - follow) with { Y = 0f };
        lead = (body - followed) with { Y = 0f };
        Quaternion rotation = Quaternion.Normalize(turn * Transform.Rotation);
        Transform.SetPose(body, rotation);
        agent.Transform.SetPose(followed, rotation);
    }

    public void OnSetGoals(Animator animator, int layer)
    {
        // The body outlives its agent by a frame.
        if (layer != LookingLayer || headPosition == null || agent == null)
        {
            return;
        }

        Vector3 head = headPosition.Position;
        if (IsLostInWork)
        {
            // From here his eyes go to what catches them next.
            lookAtPosition = head + (headPosition.Forward * 5f);
            return;
        }

        Vector3 way = GetLookDirection(head);
        way = way.Length() < 0.1f ? Transform.Forward * 5f : Vector3.Normalize(way);

        // The game stands still while he talks with the player, and he turns to him all the same.
        Vector3 point = head + Follow(way, head, animator.UsesRealTime ? Time.RealFrame : Time.SmoothFrame);
        lookAtPosition = point;
        if (lookIkEnabled && (baseScript == null || !baseScript.Engaging))
        {
            float weight = lookWeightOverAngle.Evaluate(Angles.Between(way, Transform.Forward) / 180f)
                * lookWeightOverDistance.Evaluate(Vector3.Distance(point, head));
            animator.SetLookAt(point, weight, weight * 0.15f);
        }
    }

    protected override void OnCreated()
    {
        baseScript = Entity.GetInParents<BaseScript>(includeInactive: true);
        gaze = Entity.GetInParents<WeaponAimer>(includeInactive: true);
        saver = Entity.GetInParents<NPCPositionSaver>(includeInactive: true);
        if (saver != null)
        {
            saver.PositionLoaded += GoToMind;
        }
    }

    protected override void OnRemoved()
    {
        if (saver != null)
        {
            saver.PositionLoaded -= GoToMind;
        }
    }

    /// <summary>The mind has been put elsewhere.</summary>
    public void GoToMind()
    {
        if (baseScript != null)
        {
            lead = default;
            (away, isComing) = (0f, false);
            baseScript.navmeshInterfaceClass.Forget();
            Transform.SetPose(baseScript.Transform.Position, baseScript.Transform.Rotation);
        }
    }

    private bool FindGround(Vector3 place, out Vector3 ground)
    {
        ground = default;
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        return mesh is not null && mesh.FindNearest(place, agent.Radius, agent.AreaMask, out ground);
    }

    private Vector3 GetLookDirection(Vector3 head)
    {
        const float Down = -0.5f;
        if (baseScript != null && baseScript.animationScript.LookPoint is { } point)
        {
            return point - head;
        }

        if (baseScript != null && baseScript.IsTalking && baseScript.currentBehaviour.IfExists() is { } talk)
        {
            return (talk.TargetVector - head) with { Y = Down };
        }

        Player? player = Player.Instance;
        if (baseScript != null && player != null && (baseScript.IsWaitingForDialogue || baseScript.HasPlayerInViewField))
        {
            return player.FPCamera.Transform.Position - head;
        }

        if (gaze != null && gaze.HeadTarget.IfExists() is { } seen)
        {
            return seen.Position - head;
        }

        Vector3 ahead = (agent.SteeringTarget - head) with { Y = 0f };
        return ahead.Length() < 0.1f ? default : (Vector3.Normalize(ahead) * 5f) with { Y = Down };
    }

    /// <summary>Eyes don't leap from one thing to the next: they go round.</summary>
    private Vector3 Follow(Vector3 way, Vector3 head, float seconds)
    {
        if (lookAtPosition is not { } last)
        {
            return way;
        }

        float share = MathF.Min(1f, seconds * 4.7f);
        Vector3 present = last - head;
        float from = MathF.Atan2(present.X, present.Z) * Angles.ToDegrees;
        float to = MathF.Atan2(way.X, way.Z) * Angles.ToDegrees;
        float length = float.Lerp((present with { Y = 0f }).Length(), (way with { Y = 0f }).Length(), share);
        (float x, float z) = MathF.SinCos(Angles.Lerp(from, to, share) * Angles.ToRadians);
        return new Vector3(x * length, float.Lerp(present.Y, way.Y, share), z * length);
    }
}
