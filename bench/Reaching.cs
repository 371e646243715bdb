/*
 * Sets goals for layer 1 only: Lift puts each hand's and foot's goal 2 cm above the present
 * position of its bone, and the look goes to a point near the entity.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>Lifts hands and feet a little from where the clips put them, and looks aside.</summary>
internal sealed class Reaching : Component, IAnimatorGoals
{
    public void OnSetGoals(Animator animator, int layer)
    {
        if (layer != 1)
        {
            return;
        }

        Lift(animator, Limb.LeftHand, "handL");
        Lift(animator, Limb.RightHand, "handR");
        Lift(animator, Limb.LeftFoot, "footL");
        Lift(animator, Limb.RightFoot, "footR");
        // The offset doesn't turn with the entity: from (10, 0, 10) it looks at (13, 1.5, 15).
        animator.SetLookAt(Transform.Position + new Vector3(3f, 1.5f, 5f), 1f, 0.15f);
    }

    private static void Lift(Animator animator, Limb limb, string bone)
    {
        animator.SetGoal(limb, animator.FindBone(bone)!.Position + new Vector3(0f, 0.02f, 0f), 1f);
    }
}
