using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Throws its body up and spins it whenever it is enabled: debris, shells. For makers of levels.
/// </summary>
public sealed class zt_RigidbodyImpulse : Component
{
    public Vector3 RigidbodyForce = new(0f, 5f, 0f);
    public float RigidbodySpin = 0.2f;

    private RigidBody? m_Rigidbody;

    protected override void OnCreated() => m_Rigidbody = Entity.Get<RigidBody>();

    protected override void OnEnabled()
    {
        if (m_Rigidbody == null)
        {
            return;
        }

        if (!zt_MathUtility.IsSame(RigidbodyForce, Vector3.Zero))
        {
            m_Rigidbody.AddImpulse(RigidbodyForce);
        }

        if (RigidbodySpin != 0f)
        {
            m_Rigidbody.AddTorque(Angles.FromRotation(Chance.Rotation) * RigidbodySpin);
        }
    }
}
