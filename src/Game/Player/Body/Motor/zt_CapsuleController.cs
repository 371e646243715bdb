/*
 * Fits a solid capsule to the measures and posture of the controller, finding it on first use and
 * leaving its movement to other code.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A body with a plain capsule, which something else moves. For makers of levels: see PartsYard.</summary>
public class zt_CapsuleController : zt_Controller
{
    private CapsuleCollider? m_CapsuleCollider;

    /// <summary>The solid capsule on the same object, or none.</summary>
    public CapsuleCollider? CapsuleCollider
    {
        get
        {
            // A trigger is refused, and as long as nothing fits, each call looks again.
            if (m_CapsuleCollider == null && Collider.IfExists() is CapsuleCollider { IsTrigger: false } capsule)
            {
                m_CapsuleCollider = capsule;
            }

            return m_CapsuleCollider;
        }
    }

    protected override float OnValue_Radius => CapsuleCollider!.Radius;

    protected override float OnValue_Height => CapsuleCollider!.Height;

    public override void EnableCollider(bool isEnabled)
    {
        if (CapsuleCollider.IfExists() is { } capsule)
        {
            capsule.ComponentEnabled = isEnabled;
        }
    }

    protected override void InitCollider()
    {
        // Comes first, because the lines below build on the normal measures.
        StoreMeasures(CapsuleCollider!.Height);
        CapsuleCollider.Center = m_NormalCenter;
        CapsuleCollider.Radius = m_NormalHeight * DEFAULT_RADIUS_MULTIPLIER;
    }

    protected override void RefreshCollider()
    {
        // Scales the normal measures, not the present ones, so repeated calls don't add up. At
        // posture 0.5, a height of 1.8 with its centre at 0.9 becomes 0.9 and 0.45, which leaves
        // the bottom in place.
        float posture = GetPosture();
        CapsuleCollider!.Height = m_NormalHeight * posture;
        CapsuleCollider.Center = m_NormalCenter * posture;
    }
}
