using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>
/// How he hides. Behind a simple cover he crouches until he fires. An advanced one says how he stands behind it, and whether he
/// rises over it or leans out on one side.
/// </content>
public sealed partial class AnimationScript
{
    private static readonly int s_crouching = AnimatorController.Hash("Crouching");
    private static readonly int s_cover = AnimatorController.Hash("Cover");
    private static readonly int s_coverCenter = AnimatorController.Hash("CoverCenter");
    private static readonly int s_coverRight = AnimatorController.Hash("CoverRight");
    private static readonly int s_coverLeft = AnimatorController.Hash("CoverLeft");

    [RunTimeOnly] public bool useAdvancedCover;

    /// <summary>He has come to his advanced cover.</summary>
    [RunTimeOnly] public bool enteredCover;

    /// <summary>Metres from his cover within which he crouches.</summary>
    [Authored] private float minDistToCrouch = 1f;

    private Vector3 coverStandDirection;
    private int coverFaceDirection;

    private bool IsFiringFromCover => gunScript.IsFiring && myBaseScript.shouldFireFromCover;

    /// <param name="standDir">Where he looks while he hides.</param>
    /// <param name="faceDir">The side on which he leans out: 1 is right, −1 left, and at 0 he rises.</param>
    public void StartAdvancedCover(Vector3 standDir, int faceDir)
    {
        (coverStandDirection, coverFaceDirection) = (standDir, faceDir);
        useAdvancedCover = true;
        enteredCover = false;
    }

    public void EndAdvancedCover()
    {
        useAdvancedCover = enteredCover = false;
        facing = null;
    }

    private void ShowCover()
    {
        animator.SetBool(s_crouching, !useAdvancedCover && IsAtCover() && !IsFiringFromCover);
        if (useAdvancedCover && myBaseScript.inCover)
        {
            if (!enteredCover && myBaseScript.navmeshInterfaceClass.ReachedDestination())
            {
                enteredCover = true;
            }

            if (enteredCover && !IsFiringFromCover)
            {
                SetDirectionToFace(coverStandDirection);
            }
        }

        bool isCovered = useAdvancedCover && enteredCover && myBaseScript.inCover;
        bool leansOut = isCovered && IsFiringFromCover;
        animator.SetBool(s_cover, isCovered);
        animator.SetBool(s_coverCenter, leansOut && coverFaceDirection == 0);
        animator.SetBool(s_coverRight, leansOut && coverFaceDirection > 0);
        animator.SetBool(s_coverLeft, leansOut && coverFaceDirection < 0);
    }

    /// <summary>Whether he stands at his cover, measured on the ground: cover nodes lie half a metre above it.</summary>
    private bool IsAtCover()
    {
        return myBaseScript.inCover && currentVelocityRatio < 0.3f && myBaseScript.currentCoverNodePos is { } cover
            && ((Transform.Position - cover) with { Y = 0f }).LengthSquared() < minDistToCrouch * minDistToCrouch;
    }
}
