/*
 * Gives a collider the form of one box, which is remade whenever its centre or size is set.
 */
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

public sealed class BoxCollider : Collider
{
    [Authored] private Vector3 _center;
    [Authored] private Vector3 _size = Vector3.One;

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Remake();
        }
    }

    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            Remake();
        }
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        // Mirrored scales count by their amount and flat sides keep a least thickness: size 1 with
        // scale -2 gives 2, with scale 0 it gives 0.001. The centre below keeps the sign, so
        // mirroring moves it across.
        Vector3 size = Vector3.Max(Vector3.Abs(_size * scale), new Vector3(0.001f));
        shapes.Add(new PartShape(this, new BoxShape(size), _center * scale, Quaternion.Identity));
    }
}
