using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside an animator: looks along each shin for ground, and lays the foot on it as far as the curves say. People who walk
/// have <see cref="HeldFeet"/>, which also keep their feet from sliding; this is for bodies that others move. For makers of
/// levels: see BodyYard.
/// </summary>
public sealed class FootIK : Component, IAnimatorGoals
{
    private const float ProbeRadius = 0.11f;

    /// <summary>How much the ground counts: by how level it is, 1 being wholly so, and by how far off it is.</summary>
    [Authored] private Curve weightByAngle = Curve.Constant(1f);
    [Authored] private Curve weightByRatio = Curve.Constant(1f);

    [Authored] private Transform? leftKnee;
    [Authored] private Transform? leftLowerLeg;

    /// <summary>Turned as the sole is.</summary>
    [Authored] private Transform? leftFootReference;
    [Authored] private Transform? rightKnee;
    [Authored] private Transform? rightLowerLeg;
    [Authored] private Transform? rightFootReference;

    /// <summary>Metres of the ankle over the sole.</summary>
    [Authored] private float positionShift = 0.12f;

    /// <summary>How far the body itself is raised.</summary>
    public float Offset => 0f;

    public void OnSetGoals(Animator animator, int layer)
    {
        Place(animator, Limb.LeftFoot, leftKnee, leftLowerLeg, leftFootReference);
        Place(animator, Limb.RightFoot, rightKnee, rightLowerLeg, rightFootReference);
    }

    private void Place(Animator animator, Limb foot, Transform? knee, Transform? lowerLeg, Transform? reference)
    {
        if (knee == null || lowerLeg == null || reference == null)
        {
            return;
        }

        Vector3 way = lowerLeg.Position - knee.Position;
        float length = way.Length() + ProbeRadius;
        if (!Physics.SphereCast(knee.Position, ProbeRadius, way, length, out CastHit hit, LayerMask.Of(0), TriggerRule.Ignore))
        {
            return;
        }

        float weight = weightByAngle.Evaluate(hit.Normal.Y) * weightByRatio.Evaluate(hit.Distance / length);
        Vector3 raised = new(0f, reference.LocalPosition.Y, 0f);
        animator.SetGoal(foot, hit.Point + (hit.Normal * (positionShift + ProbeRadius)) + raised, weight);
        animator.SetGoal(foot, Angles.Arc(reference.Up, hit.Normal) * reference.Rotation, weight);
    }
}
