using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Something that travels between places: a lift, a ferry, a block. The children of <see cref="PathWaypoints"/> are the places,
/// in the order of their names. It carries who stands on it, so it moves before him, and pushes who stands in its way.
/// </summary>
[RunOrder(-10)]
public partial class MovingPlatform : Component
{
    public PathMoveType PathType;

    /// <summary>Without it the platform never moves.</summary>
    public Entity? PathWaypoints;
    public Direction PathDirection;

    /// <summary>Where a platform of the kind "Target" goes when somebody steps on; 0 for nowhere.</summary>
    public int MoveAutoStartTarget = 1000;

    public AudioClip? SoundStart;
    public AudioClip? SoundStop;
    public AudioClip? SoundMove;
    public AudioClip? SoundWaypoint;

    /// <summary>Seconds after which a platform of the kind "Target" goes home; 0 if it stays.</summary>
    public float MoveReturnDelay;

    /// <summary>Seconds that it then rests there.</summary>
    public float MoveCooldown;

    private const float Near = 0.01f;

    private readonly Timer.Handle m_ReturnDelayTimer = new();
    private readonly List<Transform> m_Waypoints = new();
    private int m_NextWaypoint;
    private Vector3 m_CurrentTargetPosition;
    private Vector3 m_CurrentTargetAngle;
    private int m_TargetedWayPoint;
    private float m_TravelDistance;
    private Vector3 m_OriginalAngle;
    private bool m_Moving;
    private float m_NextAllowedMoveTime;
    private AudioSource? m_Audio;
    private Collider? m_Collider;

    public enum PathMoveType
    {
        /// <summary>There and back.</summary>
        PingPong = 0,

        /// <summary>From the last place on to the first.</summary>
        Loop = 1,

        /// <summary>Waits until it is sent somewhere.</summary>
        Target = 2,
    }

    public enum Direction
    {
        Forward = 0,
        Backwards = 1,

        /// <summary>Straight to the place where it was sent.</summary>
        Direct = 2,
    }

    public int TargetedWaypoint => m_TargetedWayPoint;

    private int LastWaypoint => m_Waypoints.Count - 1;

    private bool IsAtWaypoint => GetDistanceLeft() < Near;

    /// <summary>Sends a platform of the kind "Target" on its way.</summary>
    public void GoTo(int targetWayPoint)
    {
        if ((float)Time.Now < m_NextAllowedMoveTime || PathType != PathMoveType.Target)
        {
            return;
        }

        m_TargetedWayPoint = GetValidWaypoint(targetWayPoint);
        if (PathDirection != Direction.Direct)
        {
            PathDirection = m_NextWaypoint >= targetWayPoint ? Direction.Backwards : Direction.Forward;
        }

        m_Moving = true;
    }

    protected override void OnStarted()
    {
        m_Collider = Entity.GetInChildren<Collider>();
        if (Entity.Get<RigidBody>() is { } body)
        {
            body.UseGravity = false;
            body.IsKinematic = true;
            body.IsInterpolated = true;
        }

        m_Audio = Entity.Get<AudioSource>();
        if (m_Audio != null)
        {
            m_Audio.Clip = SoundMove;
            m_Audio.Loop = true;
        }

        if (PathWaypoints == null)
        {
            return;
        }

        Entity.Layer = zt_Layer.MovingPlatform;
        FindWaypoints(PathWaypoints.Transform);
        if (m_Waypoints.Count > 0)
        {
            TakeTarget(0);
            Transform.SetPose(m_CurrentTargetPosition, Angles.ToRotation(m_CurrentTargetAngle));
            MoveAutoStartTarget = Math.Min(MoveAutoStartTarget, LastWaypoint);
        }

        RememberPose();
    }

    protected override void OnStep()
    {
        UpdatePath();
        UpdateMovement();
        UpdateRotation();
        UpdateVelocity();
    }

    /// <summary>The places are marks for those who build the level; in the game nobody sees or touches them.</summary>
    private void FindWaypoints(Transform parent)
    {
        for (int i = 0; i < parent.ChildCount; i++)
        {
            Entity child = parent.GetChild(i).Entity;
            if (child.IsActive)
            {
                m_Waypoints.Add(child.Transform);
                child.Layer = zt_Layer.MovingPlatform;
            }

            if (child.Get<Renderer>() is { } renderer)
            {
                renderer.ComponentEnabled = false;
            }

            if (child.Get<Collider>() is { } collider)
            {
                collider.ComponentEnabled = false;
            }
        }

        Transform[] sorted = [.. m_Waypoints.OrderBy(place => place.Entity.Name, StringComparer.OrdinalIgnoreCase)];
        m_Waypoints.Clear();
        m_Waypoints.AddRange(sorted);
    }

    private void UpdatePath()
    {
        if (m_Waypoints.Count < 2 || !IsAtWaypoint || (float)Time.Now < m_NextAllowedMoveTime)
        {
            return;
        }

        if (PathType == PathMoveType.Target)
        {
            UpdateTrip();
            return;
        }

        if (PathType == PathMoveType.PingPong)
        {
            bool isBackwards = PathDirection == Direction.Backwards;
            if (m_NextWaypoint == (isBackwards ? 0 : LastWaypoint))
            {
                PathDirection = isBackwards ? Direction.Forward : Direction.Backwards;
            }
        }

        PlayOnce(SoundWaypoint);
        GoToNextWaypoint();
    }

    private void UpdateTrip()
    {
        if (m_NextWaypoint == m_TargetedWayPoint)
        {
            if (m_Moving)
            {
                OnStop();
            }
            else if (m_NextWaypoint != 0)
            {
                OnArriveAtDestination();
            }

            return;
        }

        if (m_Moving)
        {
            PlayOnce(PhysicsCurrentMoveVelocity == 0f ? SoundStart : SoundWaypoint);
        }

        GoToNextWaypoint();
    }

    private void GoToNextWaypoint()
    {
        m_MoveTime = 0f;
        if (m_Audio != null && !m_Audio.IsPlaying && SoundMove != null)
        {
            m_Audio.Play();
        }

        m_OriginalAngle = m_CurrentTargetAngle;
        TakeTarget(PathDirection switch
        {
            Direction.Direct => m_TargetedWayPoint,
            Direction.Backwards => GetValidWaypoint(m_NextWaypoint - 1),
            _ => GetValidWaypoint(m_NextWaypoint + 1),
        });
        m_TravelDistance = GetDistanceLeft();
        m_Moving = true;
    }

    private void TakeTarget(int waypoint)
    {
        m_NextWaypoint = waypoint;
        m_CurrentTargetPosition = m_Waypoints[waypoint].Position;
        m_CurrentTargetAngle = m_Waypoints[waypoint].EulerAngles;
    }

    private void OnStop()
    {
        if (m_Audio != null)
        {
            m_Audio.Stop();
        }

        PlayOnce(SoundStop);
        Transform.SetPose(m_CurrentTargetPosition, Angles.ToRotation(m_CurrentTargetAngle));
        m_Moving = false;
        if (m_NextWaypoint == 0)
        {
            m_NextAllowedMoveTime = (float)Time.Now + MoveCooldown;
        }
    }

    private void OnArriveAtDestination()
    {
        if (MoveReturnDelay > 0f && !m_ReturnDelayTimer.Active)
        {
            Timer.In(MoveReturnDelay, () => GoTo(0), m_ReturnDelayTimer);
        }
    }

    private void PlayOnce(AudioClip? sound)
    {
        if (m_Audio != null && sound != null)
        {
            m_Audio.PlayOnce(sound);
        }
    }

    private float GetDistanceLeft()
    {
        return m_Waypoints.Count < 2 ? 0f : Vector3.Distance(Transform.Position, m_Waypoints[m_NextWaypoint].Position);
    }

    /// <summary>One step beyond either end comes out at the other.</summary>
    private int GetValidWaypoint(int waypoint) => waypoint < 0 ? LastWaypoint : waypoint > LastWaypoint ? 0 : waypoint;
}
