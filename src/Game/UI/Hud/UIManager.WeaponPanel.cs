using Emberwold.Engine;

namespace Emberwold;

/// <content>The weapon in hand: its picture and rounds, buttons for fingers, and what is seen through its sight.</content>
public partial class UIManager
{
    [Authored] private PlayerWeapon playerWeapon = new();
    [Authored] private SniperView sniperView = new();
    [Authored] private ReflexSightView reflexSightView = new();

    /// <summary>A finger holds one of the two buttons that fire.</summary>
    [field: RunTimeOnly]
    public bool IsShootButtonPushed { get; private set; }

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

    public void UpdateAmmoCount(int ammo, int ammoCount, int totalAmmo) => playerWeapon.ShowRounds(ammo, ammoCount, totalAmmo);

    /// <summary>Shows a share instead of rounds, as for a tank of fuel.</summary>
    public void UpdatePrecentage(float amount) => playerWeapon.ShowShare(amount);

    public void RemoveAmmoCount() => playerWeapon.ClearRounds();

    public void OnHideWeaponClick() => m_player.SwitchWeaponHideState();

    /// <summary>The eye is behind the weapon's sight now, or leaves it.</summary>
    public void SniperSight(bool enable)
    {
        if (enable)
        {
            GunSight? sight = m_player.UsedWeapon.IfExists()?.Sight;
            if (sight == null)
            {
                return;
            }

            if (sight.Type == GunSight.TYPE.Sniper)
            {
                sniperView.SetupSight(sight);
            }
            else if (sight.Type == GunSight.TYPE.ReflexSight)
            {
                reflexSightView.SetupSight(sight);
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
        IsShootButtonPushed = true;
        FPPlayer.Attack.TryStart();
    }

    private void OnStopFire(PointerEvent pointer)
    {
        pointer.Use();
        IsShootButtonPushed = false;
        FPPlayer.Attack.TryStop();
    }

    private void BindWeapon()
    {
        playerWeapon.Init(this);
        sniperView.Init(m_player.FPCamera);
        reflexSightView.Init(m_player.FPCamera);
    }
}
