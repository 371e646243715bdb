using Emberwold.Engine;

namespace Emberwold;

/// <content>The weapon in hand: its picture and rounds, buttons for fingers, and what is seen through its sight.</content>
public partial class UIManager
{
    [Authored] private PlayerWeapon playerWeapon = new();
    [Authored] private SniperView sniperView = new();
    [Authored] private ReflexSightView reflexSightView = new();

    private bool isShootButtonPushed;

    public override bool IsShootButtonPushed => isShootButtonPushed;

    public override bool FiresByItself => AutoShootButton.Instance.IfExists() is { IsEnabled: true, Entity.IsActive: true };

    public override bool AimsAtEnemy => Crosshair.CurrentCrosshair.IfExists() is { AimingEnemy: true };

    /// <summary>A weapon comes to hand.</summary>
    public void UpdateWeaponSkin(Sprite? skin, Weapon weapon) => playerWeapon.Show(skin, weapon);

    /// <summary>The player has put the weapon away (true), and could draw it again at once; or he has drawn it.</summary>
    public void OnHideWeapon(bool enable, Weapon weapon)
    {
        playerWeapon.SetHidden(enable, weapon);
        EventManager.Instance.HideWeapon(enable);
    }

    /// <summary>Called when the player has no weapon in hand.</summary>
    public void HideWeaponSkin() => playerWeapon.Hide();

    public override void UpdateAmmoCount(int ammo, int ammoCount, int totalAmmo)
    {
        playerWeapon.ShowRounds(ammo, ammoCount, totalAmmo);
    }

    public override void UpdatePrecentage(float amount) => playerWeapon.ShowShare(amount);

    public override void RemoveAmmoCount() => playerWeapon.ClearRounds();

    public void OnHideWeaponClick() => m_player.SwitchWeaponHideState();

    /// <summary>The eye is behind the weapon's sight now, or leaves it.</summary>
    public void SniperSight(bool enable)
    {
        if (enable)
        {
            switch (m_player.UsedWeapon.IfExists()?.Sight.IfExists())
            {
                case { Type: GunSight.TYPE.Sniper } sight:
                    sniperView.SetupSight(sight);
                    break;
                case { Type: GunSight.TYPE.ReflexSight } sight:
                    reflexSightView.SetupSight(sight);
                    break;
                default:
                    return; // he looks over it, and sees all that he saw before
            }
        }
        else if (sniperView.IsActive || reflexSightView.IsActive)
        {
            sniperView.SetActive(false);
            reflexSightView.SetActive(false);
        }
        else
        {
            return; // told also when a weapon without a sight is put away
        }

        ShowPlayControls(!enable);
    }

    public void DisableSniperSight() => SniperSight(false);

    private void OnStartFire(PointerEvent pointer)
    {
        pointer.Use();
        isShootButtonPushed = true;
        FPPlayer.Attack.TryStart();
    }

    private void OnStopFire(PointerEvent pointer)
    {
        pointer.Use();
        isShootButtonPushed = false;
        FPPlayer.Attack.TryStop();
    }

    /// <summary>It has gone from below the finger, perhaps because another one is held now.</summary>
    private void LoseTrigger()
    {
        isShootButtonPushed = false;
        if (!Input.IsButtonHeld("Fire") && !Input.IsButtonHeld("Fire Gamepad"))
        {
            FPPlayer.Attack.TryStop();
        }
    }

    /// <summary>The weapon no longer fires by itself.</summary>
    private void HoldFire()
    {
        if (!isShootButtonPushed)
        {
            FPPlayer.Attack.TryStop();
        }
    }

    private void ShowWeapon(Weapon? weapon, bool isInHand)
    {
        if (weapon != null)
        {
            UpdateWeaponSkin(ItemPictures.Find(weapon.Item.PickUpPath), weapon);
            OnHideWeapon(!isInHand, weapon);
        }
        else
        {
            HideWeaponSkin();
        }
    }

    private void BindWeapon()
    {
        playerWeapon.Init(this);
        sniperView.Init(m_player.FPCamera);
        reflexSightView.Init(m_player.FPCamera);
    }
}
