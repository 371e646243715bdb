using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

/// <summary>
/// An upright capsule that walks: it slides along walls, climbs steps and slopes, and stops at what is too steep, always with
/// a small gap to everything. It moves only by <see cref="Move"/>, as often as one likes, and the result can be read at once.
/// Placing its transform puts it elsewhere without any collision.
/// </summary>
public sealed partial class CharacterBody : Collider
{
    [Authored] private float _height = 1.8f;
    [Authored] private float _radius = 0.45f;

    /// <summary>Of the capsule; half its height up, the pivot is at the feet.</summary>
    [Authored] private Vector3 _center = new(0f, 0.9f, 0f);

    /// <summary>Degrees. Steeper ground is a wall to it.</summary>
    [Authored] private float _slopeLimit = 45f;
    [Authored] private float _stepOffset = 0.3f;

    /// <summary>The gap that it keeps. Below 1 cm it gets stuck at times, above 5 cm it loses the ground on stairs.</summary>
    [Authored] private float _skin = 0.03f;

    public float Height
    {
        get => _height;
        set
        {
            if (_height != value)
            {
                _height = value;
                Remake();
            }
        }
    }

    public float Radius
    {
        get => _radius;
        set
        {
            if (_radius != value)
            {
                _radius = value;
                Remake();
            }
        }
    }

    public Vector3 Center
    {
        get => _center;
        set
        {
            if (_center != value)
            {
                _center = value;
                Remake();
            }
        }
    }

    public float SlopeLimit
    {
        get => _slopeLimit;
        set => _slopeLimit = value;
    }

    public float StepOffset
    {
        get => _stepOffset;
        set => _stepOffset = value;
    }

    /// <summary>The last move ended on the ground.</summary>
    public bool IsGrounded { get; private set; }

    /// <summary>The last move was held by a wall or by ground that is too steep.</summary>
    public bool HasHitWall { get; private set; }

    /// <summary>Metres a second: the way made by the last move over the length of its step or frame.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>What the last move has met, in its order.</summary>
    public ReadOnlySpan<BodyTouch> Touches => _touches.AsSpan(0, _touchCount);

    internal override bool HasBody => true;

    private protected override RigidBody? FindBody() => null;

    /// <summary>The body stays upright however its entity is turned.</summary>
    private protected override Pose FindSceneryPose() => new(Transform.Position, Quaternion.Identity);

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        shapes.Add(new PartShape(this, new CapsuleShape(_radius, HalfLength * 2f), _center, Quaternion.Identity));
    }
}
