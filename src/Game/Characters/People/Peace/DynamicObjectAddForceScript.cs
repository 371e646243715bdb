using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// On a <see cref="DynamicObjectMarker"/> whose method is "UseDynamicObject": whoever uses it pushes something over, and may
/// get a cover by that. For makers of levels: see LifeYard.
/// </summary>
public sealed class DynamicObjectAddForceScript : Component
{
    [Authored] private RigidBody? rigidBodyToAddForceTo;
    [Authored] private float forceToAdd = 100f;

    /// <summary>Seen from here.</summary>
    [Authored] private Vector3 relativeVectorToAddForceIn = Vector3.UnitZ;

    /// <summary>It stands fast again after some seconds.</summary>
    [Authored] private bool shouldResetKinematic;
    [Authored] private float timeUntilIsKinematicAgain = 2f;

    [Authored] private CoverNodeScript? coverNodeToActivate;

    public IEnumerator<Wait> UseDynamicObject()
    {
        if (rigidBodyToAddForceTo != null)
        {
            rigidBodyToAddForceTo.IsKinematic = false;
            rigidBodyToAddForceTo.AddImpulse(GetVectorToAddForceIn() * forceToAdd);
        }

        if (coverNodeToActivate != null)
        {
            coverNodeToActivate.ActivateNode(1f);
        }

        if (shouldResetKinematic)
        {
            yield return Wait.Seconds(timeUntilIsKinematicAgain);
            if (rigidBodyToAddForceTo != null)
            {
                rigidBodyToAddForceTo.IsKinematic = true;
            }
        }
    }

    public Vector3 GetVectorToAddForceIn() => Transform.DirectionToWorld(relativeVectorToAddForceIn);

    /// <summary>The cover stays where it is, whatever becomes of this.</summary>
    protected override void OnCreated()
    {
        if (coverNodeToActivate != null)
        {
            coverNodeToActivate.Transform.SetParent(null);
        }
    }
}
