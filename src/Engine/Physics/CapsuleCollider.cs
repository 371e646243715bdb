/*
 * Turns radius, height, axis and lean into one capsule shape, scaled with the entity. Setting a
 * property remakes the shape.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

/// <summary>A rounded rod along one axis of its entity. The height goes from tip to tip.</summary>
public sealed class CapsuleCollider : Collider
{
    [Authored] private Vector3 _center;
    [Authored] private float _radius = 0.5f;
    [Authored] private float _height = 2f;
    [Authored] private Axis _axis = Axis.Y;

    /// <summary>Leans the rod, for limbs that don't lie along an axis. Degrees.</summary>
    [Authored] private Vector3 _lean;

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Remake();
        }
    }

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Remake();
        }
    }

    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            Remake();
        }
    }

    public Axis Axis
    {
        get => _axis;
        set
        {
            _axis = value;
            Remake();
        }
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        // The scale along the rod stretches its height, the larger of the other two its radius, so
        // it stays round. The shape stands along Y by itself; X and Z need a quarter turn.
        Vector3 sizes = Vector3.Abs(scale);
        (float along, float across, Quaternion turn) = _axis switch
        {
            Axis.X => (sizes.X, MathF.Max(sizes.Y, sizes.Z), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f)),
            Axis.Y => (sizes.Y, MathF.Max(sizes.X, sizes.Z), Quaternion.Identity),
            _ => (sizes.Z, MathF.Max(sizes.X, sizes.Y), Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2f)),
        };
        float radius = MathF.Max(_radius * across, 0.001f);
        // The shape wants the straight part without its round ends: height 2 and radius 0.5 leave
        // 1. Height 0.8 with that radius would leave -0.2, so it becomes 0, a ball.
        float length = MathF.Max((_height * along) - (2f * radius), 0f);
        Quaternion lean = Angles.ToRotation(_lean.X, _lean.Y, _lean.Z);
        // The quarter turn applies first, then the lean, which therefore counts in the entity's
        // axes.
        shapes.Add(new PartShape(this, new CapsuleShape(radius, length), _center * scale, lean * turn));
    }
}
