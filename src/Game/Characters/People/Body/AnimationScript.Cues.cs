using System;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>What others ask the body to do. What its controller doesn't know is passed over.</content>
public sealed partial class AnimationScript
{
    /// <summary>The layers in which a state that was asked for may be.</summary>
    private const int CueLayers = 4;

    private static readonly int s_fire = AnimatorController.Hash("Fire");
    private static readonly int s_dodgeLeft = AnimatorController.Hash("DodgeLeft");
    private static readonly int s_dodgeRight = AnimatorController.Hash("DodgeRight");
    private static readonly int s_staggerOption = AnimatorController.Hash("StaggerOption");
    private static readonly int s_sprinting = AnimatorController.Hash("Sprinting");
    private static readonly int s_isTalking = AnimatorController.Hash("Is talking");
    private static readonly int s_changeWeapon = AnimatorController.Hash("Change weapon");
    private static readonly int s_desiredSpeed = AnimatorController.Hash("Desired speed");

    /// <summary>The share of his speed that the current animation allows.</summary>
    public float DesiredSpeed => Math.Clamp(animator.GetFloat(s_desiredSpeed), 0.1f, 1f);

    /// <param name="crossfade">The part of the present state in which that gives way.</param>
    public void PlayAnimation(string state, float crossfade)
    {
        int hash = AnimatorController.Hash(state);
        for (int layer = 0; layer < CueLayers; layer++)
        {
            if (animator.HasState(layer, hash))
            {
                animator.CrossFade(hash, crossfade * MathF.Max(animator.GetState(layer).Length, 0.1f), layer);
            }
        }
    }

    public void PlayFiringAnimation() => animator.SetTrigger(s_fire);

    public void PlayReloadAnimation() => PlayAnimation("Reloading", 0.1f);

    /// <summary>He takes his weapon or puts it out of sight, as the gun says.</summary>
    public void SetIdleState() => animator.SetTrigger(s_changeWeapon);

    public void PlayDodgingAnimation(bool dodgeRight) => animator.SetTrigger(dodgeRight ? s_dodgeRight : s_dodgeLeft);

    /// <summary>Limbs that can fall go limp for a moment; others play a clip.</summary>
    public void PlayStaggerAnimation()
    {
        if (ragdoller != null)
        {
            ragdoller.TurnOn(myBaseScript.staggerTime);
            return;
        }

        PlayAnimation("Stagger", 0.1f);
        animator.SetFloat(s_staggerOption, Chance.Effects.Share);
        StandStill();
    }

    public void PlayGrenadeAnimation()
    {
        PlayAnimation("Grenade", 0.1f);
        StandStill();
    }

    public void StartSprinting() => SetSprinting(true);

    public void StopSprinting() => SetSprinting(false);

    public void SetIsTalking(bool state)
    {
        if (animator != null)
        {
            animator.SetBool(s_isTalking, state);
        }

        if (face != null)
        {
            face.IsTalking = state;
        }
    }

    public void SetEngaging() => SetIsTalking(false);

    public void StopTalking() => PlayAnimation("Talk end", 0.15f);

    /// <summary>Whether the present state of a layer has a tag.</summary>
    public bool IsInState(int hash, int layer) => animator.GetState(layer).TagHash == hash;

    public bool HasParameter(string name) => animator.HasParameter(name);

    private void SetSprinting(bool state)
    {
        sprinting = state;
        animator.SetBool(s_sprinting, state);
    }

    private void StandStill()
    {
        animator.SetFloat(s_forward, 0f);
        animator.SetFloat(s_horizontal, 0f);
    }
}
