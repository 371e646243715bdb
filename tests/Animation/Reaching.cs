/*
 * Sets the goals for the right foot and the look anew from Foot and LookAt whenever a layer asks,
 * and keeps the number of the last that did.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class Reaching : Component, IAnimatorGoals
{
    public Vector3 Foot;
    public Vector3 LookAt;

    public int Layer { get; private set; }

    public void OnSetGoals(Animator animator, int layer)
    {
        Layer = layer;
        animator.SetGoal(Limb.RightFoot, Foot, 1f);
        animator.SetLookAt(LookAt, 1f);
    }
}
