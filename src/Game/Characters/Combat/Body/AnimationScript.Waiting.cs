using System;
using System.Collections.Generic;
using System.Numerics;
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

    /// <summary>Turns on the spot.</summary>
    public IEnumerator<Wait> Align(Vector3 direction)
    {
        const float Tolerance = 20f;
        PlayAnimation("Align", 0.15f);
        while (StepTowards(direction, Tolerance))
        {
            yield return Wait.NextFrame;
        }

        animator.SetFloat(s_align, 0f);
    }

    /// <summary>Turns to the player and stays turned to him until the owner stops it.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform target)
    {
        const float Tolerance = 45f;
        animator.SetTrigger(s_stop);
        yield return Wait.Seconds(0.25f);
        while (target != null && myAIBodyTransform != null)
        {
            if (MathF.Abs(GetTurn(myAIBodyTransform, target.Position - myAIBodyTransform.Position)) > Tolerance)
            {
                PlayAnimation("Align", 0.15f);
                while (target != null && StepTowards(target.Position - myAIBodyTransform.Position, Tolerance))
                {
                    yield return Wait.NextFrame;
                }

                animator.SetFloat(s_align, 0f);
                PlayAnimation("Idle", 0.3f);
            }

            yield return Wait.NextFrame;
        }
    }

    /// <summary>Turns to another person and begins to talk with him.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform other, string talkAnimationName)
    {
        yield return Wait.Seconds(1f);
        if (other != null)
        {
            yield return Wait.For(Align(other.Position - myAIBodyTransform.Position));
            PlayAnimation(talkAnimationName, 0.035f);
        }
    }

    private bool IsLookingPast(Transform? target, out float turn)
    {
        turn = target == null || myAIBodyTransform == null
            ? 0f : GetTurn(myAIBodyTransform, target.Position - myAIBodyTransform.Position);
        return MathF.Abs(turn) > maxAngleDeviation;
    }

    /// <summary>False once he looks that way.</summary>
    private bool StepTowards(Vector3 direction, float tolerance)
    {
        float turn = myAIBodyTransform == null ? 0f : GetTurn(myAIBodyTransform, direction);
        if (MathF.Abs(turn) <= tolerance)
        {
            return false;
        }

        SetSafeFloat(s_align, GetAlign(turn), 0.3f, Time.Frame);
        return true;
    }
}
