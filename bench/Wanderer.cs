/*
 * Gives its body a starting velocity and, whenever it is more than 50 m from (50, 5, 50), sends it
 * back towards that point at speed 5.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>Flies to and fro within 100 m.</summary>
internal sealed class Wanderer : Component
{
    private RigidBody _body = null!;

    protected internal override void OnStarted()
    {
        _body = Entity.Get<RigidBody>()!;
        // Neighbouring ids fly apart: id 9 gives 9 % 7 - 3 = -1 along x.
        _body.Velocity = new Vector3((InstanceId % 7) - 3f, 0f, 4f);
    }

    protected internal override void OnStep()
    {
        Vector3 toMiddle = new Vector3(50f, 5f, 50f) - Transform.Position;
        // Compares squares, 2500 being 50 x 50; beyond it the vector can't be zero, so Normalize
        // is well defined.
        if (toMiddle.LengthSquared() > 2500f)
        {
            _body.Velocity = Vector3.Normalize(toMiddle) * 5f;
        }
    }
}
