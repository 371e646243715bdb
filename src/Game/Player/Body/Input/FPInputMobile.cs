using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The input of the player: besides moving and looking, the windows, quick slots and devices.</summary>
public class FPInputMobile : FPInput
{
    /// <summary>Neither zoomed nor frozen any more: the look gets its usual speed back.</summary>
    public Action? OnDefaultState;

    private const float SmallestWheelTurn = 0.07f;

    [GivesName("button")] private const string Inventory = "Inventory";
    [GivesName("button")] private const string Flashlight = "Flashlight";
    [GivesName("button")] private const string Binoculars = "Binoculars";
    [GivesName("button")] private const string HideWeapon = "HideWeapon";
    [GivesName("button")] private const string Slot1 = "Slot 1";
    [GivesName("button")] private const string Slot2 = "Slot 2";
    [GivesName("button")] private const string Slot3 = "Slot 3";
    [GivesName("button")] private const string Slot4 = "Slot 4";
    [GivesName("button")] private const string Slot5 = "Slot 5";

    private static readonly string[] s_slots = [Slot1, Slot2, Slot3, Slot4, Slot5];
    private static readonly string[] s_gamepadSlots =
    [
        "Gamepad Slot 1", "Gamepad Slot 2", "Gamepad Slot 3", "Gamepad Slot 4", "Gamepad Slot 5",
    ];

    /// <summary>They draw the weapons in the order in which the player has taken them on.</summary>
    private static readonly (Key Key, string Button, string Number)[] s_weapons =
    [
        (Key.Digit2, "Gamepad Weapon 1", "2"), (Key.Digit3, "Gamepad Weapon 2", "3"), (Key.Digit4, "Gamepad Weapon 3", "4"),
    ];

    /// <summary>Through binoculars or a telescope, which the cross of a gamepad then brings nearer.</summary>
    private bool LooksFar => FPPlayer.Binoculars.Active
        || (FPPlayer.Zoom.Active && Player.Instance!.UsedWeapon.IfExists()?.Sight.IfExists() is { Type: GunSight.TYPE.Sniper });

    /// <summary>What draws a weapon on the keyboard and on the gamepad. Empty for one that isn't worn.</summary>
    public static (string Number, string Button) GetWeaponKeys(int slot)
    {
        return (uint)slot < s_weapons.Length ? (s_weapons[slot].Number, s_weapons[slot].Button) : ("", "");
    }

    public override void Refresh()
    {
        if (!StateEnabled("Zoom") && !StateEnabled(PlayerStates.Freeze))
        {
            OnDefaultState?.Invoke();
        }
    }

    protected override void InputMenu()
    {
        if (!Entity.World.Input.IsTyping && Hud.Instance != null)
        {
            InputWindows(Hud.Instance);
        }

        // The digits of a keypad are no slots. Nothing is used under a window or what covers his view, by the dead, or while a
        // talk or a trade stops the time. In any window, the cross of a gamepad moves the focus.
        bool canUse = !Entity.World.Input.IsTyping && !WindowStack.IsAnyOpen && !EventManager.Instance.IsViewCovered
            && !FPPlayer.Dead.Active && Time.Scale > 0f;
        for (int i = 0; i < s_slots.Length && canUse; i++)
        {
            if (zt_Input.GetButtonDown(s_slots[i]) || (IsPlaying && Input.ButtonWentDown(s_gamepadSlots[i])))
            {
                EventManager.Instance.UseSlot(i + 1);
            }
        }

        bool isCrossFree = IsPlaying && !LooksFar;
        if (canUse && (zt_Input.GetButtonDown(Flashlight) || (isCrossFree && Input.ButtonWentDown("Gamepad Flashlight"))))
        {
            Player.Instance!.FlashlightSwitch();
        }

        bool wantsBinoculars = zt_Input.GetButtonDown(Binoculars) || Input.ButtonWentDown("Gamepad Binoculars");
        if (wantsBinoculars && !FPPlayer.Zoom.Active)
        {
            FPPlayer.Binoculars.PingPong();
        }
    }

    protected override void InputSetWeapon()
    {
        for (int i = 0; i < s_weapons.Length; i++)
        {
            if (Input.WentDown(s_weapons[i].Key) || Input.ButtonWentDown(s_weapons[i].Button))
            {
                FPPlayer.WearWeapon.TryStart(i);
            }
        }

        if (zt_Input.GetButtonDown(HideWeapon) || Input.ButtonWentDown("Gamepad HideWeapon"))
        {
            Player.Instance!.SwitchWeaponHideState();
        }
    }

    protected override void InputCamera()
    {
        if (FPPlayer.Binoculars.Active)
        {
            ChangeZoom();
            return;
        }

        if (zt_Input.GetButtonUp("Zoom") && !WaitsToAim)
        {
            FPPlayer.Zoom.PingPong();
        }

        WaitsToAim &= zt_Input.GetButton("Zoom");

        if (LooksFar)
        {
            ChangeZoom();
        }
    }

    private void InputWindows(Hud windows)
    {
        // One button of the gamepad leads out of windows, but not into any. The world map freezes the input without one.
        bool isLeft = (EventManager.Instance.IsInputFreezed || WindowStack.IsAnyOpen) && Input.ButtonWentDown("Gamepad Back")
            && !(GlobalMapController.IsGlobalMapLevel && windows.CanPlayerBeAsked);
        if (isLeft)
        {
            Entity.World.Input.Spend(Key.GamepadEast);
        }

        if (isLeft || zt_Input.GetButtonDown("Menu") || Input.ButtonWentDown("Gamepad Menu"))
        {
            windows.CloseAndOpenOptions();
        }
        else if (zt_Input.GetButtonDown(Inventory) || Input.ButtonWentDown("Gamepad Inventory"))
        {
            windows.OnInventoryButtonClick();
        }
    }

    private static void ChangeZoom()
    {
        float turn = Input.Axis("Mouse ScrollWheel");
        bool isNearer = turn >= SmallestWheelTurn || Input.ButtonWentDown("Gamepad Nearer");
        if (isNearer || turn <= -SmallestWheelTurn || Input.ButtonWentDown("Gamepad Farther"))
        {
            EventManager.Instance.UpdateZoom(isNearer ? 1 : -1);
        }
    }
}
