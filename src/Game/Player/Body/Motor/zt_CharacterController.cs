/*
 * Ties the shared controller logic to a CharacterBody, which is looked up once and then supplies
 * the radius, height, step offset and slope limit, takes its size from the posture and carries out
 * the moves.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A body with the engine's character body, which slides along walls and climbs steps.</summary>
public abstract class zt_CharacterController : zt_Controller
{
    private CharacterBody? m_CharacterController;

    /// <summary>The body on the same object.</summary>
    public CharacterBody CharacterController
    {
        get
        {
            if (m_CharacterController == null)
            {
                m_CharacterController = Entity.Get<CharacterBody>();
            }

            // A CharacterBody is required on the entity: without one this returns null despite its
            // type, and the members that use it fail.
            return m_CharacterController!;
        }
    }

    protected override float OnValue_Radius => CharacterController.Radius;

    protected override float OnValue_Height => CharacterController.Height;

    protected virtual float OnValue_StepOffset => CharacterController.StepOffset;

    protected virtual float OnValue_SlopeLimit => CharacterController.SlopeLimit;

    protected override void InitCollider()
    {
        StoreMeasures(CharacterController.Height);
        CharacterController.Center = m_NormalCenter;
        // The radius follows from the standing height and replaces whatever was set on the body;
        // later changes of posture leave it alone.
        CharacterController.Radius = m_NormalHeight * DEFAULT_RADIUS_MULTIPLIER;
    }

    /// <summary>
    /// FPController calls this before it fits its trigger capsule, which copies the height and
    /// centre set here.
    /// </summary>
    protected override void RefreshCollider()
    {
        float posture = GetPosture();
        CharacterController.Height = m_NormalHeight * posture;
        CharacterController.Center = m_NormalCenter * posture;
    }

    protected virtual void OnMessage_Move(Vector3 direction)
    {
        // While EnableCollider has the body switched off, move messages are dropped and not saved
        // up.
        if (CharacterController.ComponentEnabled)
        {
            CharacterController.Move(direction);
        }
    }
}
