using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Holds the player's weapons before his eyes: makes them when their items are put into a weapon's frame, shows the one in hand,
/// and waits for its clips before it shows another.
/// </summary>
public sealed partial class PlayerWeapon : Component
{
    private const int weaponsCount = 3;
    private const string activeWeapon = "selectedWeaponIndex";
    private const string visibilityState = "weaponVisibilityState";

    [Authored] private LocalizedStringBundle cantUseWeaponText = new();

    private readonly WeaponIndex weaponIndex = new(weaponsCount);
    private Player m_player = null!;
    private Thrower? thrower;

    /// <summary>How many places forbid weapons at the moment.</summary>
    private int canUseWeapon;

    public enum UpdateType
    {
        /// <summary>On by a number of slots.</summary>
        Next = 0,

        /// <summary>To a slot.</summary>
        Set = 1,
    }

    public Weapon? UsedWeapon => weaponIndex.Used;

    public int WeaponCount => weaponIndex.WeaponCount;

    public int MaxWeaponCount => weaponIndex.MaxWeaponCount;

    public bool ChangeWeaponNow { get; private set; }

    public bool HideWeaponNow { get; private set; }

    /// <summary>Counts the changes, for those who show them.</summary>
    public int StateID { get; private set; }

    public bool CanUnhideWeapon => canUseWeapon < 1;

    /// <summary>A weapon goes down. What comes after it is seen when that is over.</summary>
    public bool IsOnItsWay => ChangeWeaponNow || HideWeaponNow;

    public bool IsInHand => UsedWeapon.IfExists() is { } weapon && weapon.Entity.IsSelfActive;

    /// <summary>A throw takes both hands.</summary>
    private bool IsThrowerBusy => thrower != null && thrower.IsBlockingShoots;

    public void Init(Player player) => m_player = player;

    public Weapon? GetWeapon(int slot) => weaponIndex.GetWeapon(slot);

    public WeaponItem? GetWeaponItem(int slot) => GetWeapon(slot).IfExists()?.Item;

    public int GetWeaponIndex(BaseItem? item) => weaponIndex.GetWeaponIndex(item);

    public bool CanSetWeapon(int slot)
    {
        return !ChangeWeaponNow && WeaponCount > 0 && (!IsInHand || GetWeapon(slot) != UsedWeapon);
    }

    /// <summary>Puts the weapon in hand away and draws another.</summary>
    public IEnumerator<Wait> Change(UpdateType update, int index)
    {
        ChangeWeaponNow = true;
        if (update == UpdateType.Next || index != weaponIndex.SelectedWeaponIndex)
        {
            yield return Wait.For(PutAway());
            if (update == UpdateType.Next)
            {
                weaponIndex.Next(index);
            }
            else
            {
                weaponIndex.SetIndex(index);
            }
        }

        // Who asks for a weapon by its number wants to hold it, even if he has put it away before.
        if (update == UpdateType.Set && CanUnhideWeapon && UsedWeapon.IfExists() is { } wanted)
        {
            wanted.InHideState = false;
        }

        ChangeWeaponNow = false;
        Draw(playSound: true);
    }

    /// <summary>
    /// Puts the weapon away: until the player draws it again if he <paramref name="keepsAway"/>, else while his hands are taken.
    /// </summary>
    public IEnumerator<Wait> Hide(bool keepsAway)
    {
        if (IsOnItsWay)
        {
            yield break; // whoever is at work sees to it that no weapon comes back
        }

        if (IsInHand && UsedWeapon.IfExists() is { } weapon)
        {
            HideWeaponNow = true;
            weapon.OnRemove(playSound: true);
            yield return Wait.For(PutAway());
            HideWeaponNow = false;
            if (weapon != null)
            {
                weapon.InHideState = keepsAway;
            }
        }

        Draw(playSound: true);
    }

    public void Unhide()
    {
        if (!CanUnhideWeapon)
        {
            EventManager.Instance.ShowNotice(cantUseWeaponText);
        }
        else if (UsedWeapon.IfExists() is { } weapon)
        {
            weapon.InHideState = false;
            Draw(playSound: true);
        }
    }

    /// <summary>A new life begins with the weapon of the old one, whatever he was doing with it.</summary>
    public void Retrive()
    {
        Draw(playSound: false);
        StateID++;
    }

    /// <summary>A change that was under way doesn't go on.</summary>
    public void Drop()
    {
        ChangeWeaponNow = false;
        HideWeaponNow = false;
        UsedWeapon.IfExists()?.Entity.SetActive(false);
    }

    /// <summary>
    /// Shows the selected weapon and no other: if the player doesn't keep it away, has his hands for it and may have it here.
    /// </summary>
    public void Draw(bool playSound)
    {
        if (IsOnItsWay)
        {
            return; // comes when it is down
        }

        for (int i = 0; i < MaxWeaponCount; i++)
        {
            if (GetWeapon(i).IfExists() is { } other && other != UsedWeapon && other.Entity.IsSelfActive)
            {
                other.Entity.SetActive(false);
                EventManager.Instance.UpdateCrosshair(null);
            }
        }

        if (UsedWeapon.IfExists() is { } weapon)
        {
            weapon.InHideState |= !CanUnhideWeapon;
            bool isShown = !weapon.InHideState && !m_player.AreHandsTaken;
            if (weapon.Entity.IsSelfActive != isShown)
            {
                weapon.Entity.SetActive(isShown);
                if (isShown)
                {
                    weapon.Retrieve(playSound);
                }
                else
                {
                    EventManager.Instance.UpdateCrosshair(null);
                }
            }
        }

        ShowOnHud();
    }

    /// <summary>An item was put into a weapon's frame, or is back there. What has no model is only carried.</summary>
    public void EquipWeapon(WeaponItem item, bool playSound)
    {
        Entity? template = ObjectManager.Instance.GetTemplate(item.ModelPath);
        if (template == null)
        {
            return;
        }

        Weapon weapon = template.Copy(Entity).Get<Weapon>()!;
        weapon.Initialize(item, m_player.FPCamera);
        weapon.Entity.SetActive(false);
        if (!weaponIndex.AddWeapon(weapon))
        {
            Objects.Destroy(weapon.Entity);
            return;
        }

        if (weapon == UsedWeapon)
        {
            Draw(playSound);
        }
        else if (playSound)
        {
            weapon.PlayRetrieveSound();
        }

        StateID++;
    }

    public void RemoveWeapon(BaseItem item, bool playSound)
    {
        bool wasInHand = UsedWeapon.IfExists()?.Item == item;
        if (wasInHand)
        {
            m_player.StopUsingWeapon();
        }

        Weapon? weapon = weaponIndex.RemoveWeapon(item);
        if (weapon == null)
        {
            return;
        }

        weapon.OnRemove(playSound);
        Objects.Destroy(weapon.Entity);
        if (wasInHand)
        {
            weaponIndex.SetIndex(-1); // the next one that he puts on comes to hand
            EventManager.Instance.UpdateCrosshair(null);
            ShowOnHud();
        }

        StateID++;
    }

    public void FireWeapon(bool enable)
    {
        if (IsInHand && !(enable && IsThrowerBusy))
        {
            UsedWeapon!.Use(enable);
        }
    }

    public void Reload()
    {
        if (IsInHand)
        {
            (UsedWeapon.IfExists() as IReloadableWeapon)?.Reload();
        }
    }

    /// <summary>False where there is nothing to aim.</summary>
    public bool Zoom(bool enable)
    {
        if (!IsInHand || UsedWeapon.IfExists() is not IZoomableWeapon sights)
        {
            return false;
        }

        sights.Zoom(enable);
        return true;
    }

    public void Move(float speed)
    {
        if (IsInHand)
        {
            UsedWeapon!.Move(speed);
        }
    }

    /// <summary>He begins to run, or no longer does.</summary>
    public void Run(bool enable)
    {
        if (IsInHand)
        {
            UsedWeapon!.Run(enable);
        }
    }

    /// <summary>A place forbids weapons (false), or the player has left it.</summary>
    public void SetUseWeaponState(bool state)
    {
        canUseWeapon += state ? -1 : 1;
        if (!CanUnhideWeapon)
        {
            m_player.PutWeaponAway();
        }
    }

    public void ReloadSave()
    {
        canUseWeapon = 0;
        RestoreSelection();
    }

    /// <summary>Selects and hides them as saved. Places that forbid weapons still do.</summary>
    public void RestoreSelection()
    {
        weaponIndex.SetIndex(PlayerSaveManager.HasKey(activeWeapon) ? PlayerSaveManager.LoadSave<int>(activeWeapon) : 0);
        if (PlayerSaveManager.LoadSave<bool[]>(visibilityState) is { } hidden)
        {
            weaponIndex.IsHiden = hidden;
        }

        Draw(playSound: false);
        StateID++;
    }

    protected override void OnStarted()
    {
        thrower = Transform.Parent!.Entity.GetInChildren<Thrower>();
        ReloadSave();
        EventManager.Instance.OnSaveGame += Save;
        EventManager.Instance.OnLevelReloadEnd += ReloadSave;
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnSaveGame -= Save;
        EventManager.Instance.OnLevelReloadEnd -= ReloadSave;
    }

    /// <summary>A trigger that is still held is let go.</summary>
    protected override void OnFrame()
    {
        if (IsThrowerBusy)
        {
            FireWeapon(false);
        }
    }

    private void Save()
    {
        PlayerSaveManager.AddSave(activeWeapon, weaponIndex.SelectedWeaponIndex);
        PlayerSaveManager.AddSave(visibilityState, weaponIndex.IsHiden);
    }

    /// <summary>Ends what the player does with the weapon in hand, and lowers it.</summary>
    private IEnumerator<Wait> PutAway()
    {
        if (!IsInHand)
        {
            yield break;
        }

        Weapon weapon = UsedWeapon!;
        m_player.StopUsingWeapon();
        yield return Wait.For(weapon.PutAway());
        if (weapon != null)
        {
            weapon.Entity.SetActive(false);
        }
    }

    private void ShowOnHud() => EventManager.Instance.ShowWeapon(UsedWeapon.IfExists(), IsInHand);
}
