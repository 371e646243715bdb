/*
 * Gives physics one ball as the collider's shape; a new centre or radius calls Remake, and
 * MakeShapes reckons the ball with the entity's scale.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

/// <summary>A ball; it stays one when the entity is stretched, and takes the greatest scale.</summary>
public sealed class SphereCollider : Collider
{
    [Authored] private Vector3 _center;
    [Authored] private float _radius = 0.5f;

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

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        Vector3 sizes = Vector3.Abs(scale);
        // Mirrored axes count by their size: radius 0.5 at scale (1, -3, 2) gives 0.5 * 3 = 1.5.
        // The floor of 0.001 keeps a zero scale from making a ball without size.
        float radius = MathF.Max(_radius * MathF.Max(sizes.X, MathF.Max(sizes.Y, sizes.Z)), 0.001f);
        shapes.Add(new PartShape(this, new SphereShape(radius), _center * scale, Quaternion.Identity));
    }
}
