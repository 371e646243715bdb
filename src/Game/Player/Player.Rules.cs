using Emberwold.Engine;

namespace Emberwold;

public partial class Player
{
    /// <summary>Metres a second. Who stands still doesn't begin to run.</summary>
    private const float SlowestRun = 0.2f;

    /// <summary>Breath.</summary>
    private const float LeastEnergyToRun = 20f;

    /// <summary>A level holds him as he is: he neither jumps nor fires, and aims on if he does.</summary>
    private bool IsFrozen => FPController.StateEnabled(PlayerStates.Freeze);

    /// <summary>What he may begin depends on what he is doing.</summary>
    private void AttachRules()
    {
        FPPlayer.Run.StartConditions += CanStartRun;
        FPPlayer.Jump.StartConditions += CanJump;
        FPPlayer.Jump.StartCallbacks += OnJump;
        FPPlayer.Interact.StartConditions += CanInteract;
        FPPlayer.Interact.StartCallbacks += OnInteract;
        FPPlayer.Dead.StartCallbacks += OnDead;
        AttachHandRules();
        AttachWeaponRules();
    }

    private bool CanStartRun()
    {
        return !FPPlayer.Attack.Active && energyHandler.Energy >= LeastEnergyToRun
            && FPController.Velocity.Length() >= SlowestRun;
    }

    private bool CanJump()
    {
        return !IsFrozen && !FPController.StateEnabled("Crouch") && !FPController.StateEnabled(PlayerStates.Stuck);
    }

    private bool CanInteract() => !FPPlayer.Zoom.Active && !FPPlayer.Binoculars.Active;

    private void OnJump()
    {
        if (jumpClips.Count > 0 && AudioManager.Instance != null)
        {
            AudioManager.Instance.PlaySound(jumpClips[Chance.Effects.Below(jumpClips.Count)]);
        }
    }

    private void OnInteract()
    {
        if (eyes!.GetLookItem() is { } item)
        {
            item.OnUse(this);
            FPPlayer.Interact.Stop();
        }
    }
}
