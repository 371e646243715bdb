using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Routines that others start on themselves, and that turn and move the body until it is done.</content>
public sealed partial class AnimationScript
{
    /// <summary>Degrees a second at which he turns to somebody whom he strikes.</summary>
    private const float StrikingTurn = 540f;

    /// <summary>Degrees by which he may look past the one whom he strikes.</summary>
    [Authored] private float maxAngleDeviation = 10f;

    /// <summary>Seconds of a blow.</summary>
    [Authored] private float meleeAnimationLength = 3f;

    /// <summary>Turns to the mind's target and strikes; then the mind may go on.</summary>
    public IEnumerator<Wait> StartMelee()
    {
        while (IsLookingPast(myBaseScript.targetTransform, out float turn))
        {
            SetYaw(myAIBodyTransform.EulerAngles.Y + Math.Clamp(turn, -StrikingTurn * Time.Frame, StrikingTurn * Time.Frame));
            yield return Wait.NextFrame;
        }

        PlayAnimation("Melee", 0.1f);
        yield return Wait.Seconds(meleeAnimationLength);
        facing = null;
        myBaseScript.StopMelee();
    }

    /// <summary>Turns to the player and stays turned to him until the owner stops it and the facing.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform target)
    {
        animator.SetTrigger(s_stop);
        yield return Wait.Seconds(0.25f);
        while (target != null && myAIBodyTransform != null)
        {
            SetDirectionToFace(target.Position - myAIBodyTransform.Position);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Turns to another person and begins to talk with him.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform other, string talkAnimationName)
    {
        yield return Wait.Seconds(Chance.Between(0.2f, 0.8f));
        while (other != null && IsLookingPast(other.Position - myAIBodyTransform.Position))
        {
            SetDirectionToFace(other.Position - myAIBodyTransform.Position);
            yield return Wait.NextFrame;
        }

        Act(talkAnimationName, 0.4f);
    }

    private bool IsLookingPast(Transform? target, out float turn)
    {
        turn = target == null || myAIBodyTransform == null
            ? 0f : GetTurn(myAIBodyTransform, target.Position - myAIBodyTransform.Position);
        return MathF.Abs(turn) > maxAngleDeviation;
    }
}
