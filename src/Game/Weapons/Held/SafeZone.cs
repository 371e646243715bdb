using Emberwold.Engine;

namespace Emberwold;

/// <summary>A place where weapons stay down. It begins when the level stands, so that it has whoever arrives inside it.</summary>
public sealed class SafeZone : Component
{
    /// <summary>The player's, while they are blocked.</summary>
    private PlayerWeapon? weapon;

    /// <summary>Lifts the block.</summary>
    public void SetEnabled()
    {
        if (weapon != null)
        {
            weapon.SetUseWeaponState(true);
            SetThrowing(true);
        }

        weapon = null;
    }

    protected override void OnCreated()
    {
        Entity.SetActive(false);
        EventManager.Instance.OnLoadFinalStage += Begin;
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnLoadFinalStage -= Begin;
        SetEnabled();
    }

    /// <summary>Only the player counts: other characters who come and go must not free his weapons.</summary>
    protected override void OnTriggerEntered(Collider other)
    {
        if (weapon == null && other.Entity.GetInChildren<PlayerWeapon>() is { } found)
        {
            weapon = found;
            weapon.SetUseWeaponState(false);
            SetThrowing(false);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.GetInChildren<PlayerWeapon>() is not null)
        {
            SetEnabled();
        }
    }

    private static void SetThrowing(bool isAllowed)
    {
        Objects.FindFirst<IThrowButton>(includeInactive: true).IfExists()?.SetSafeZoneState(!isAllowed);
    }

    private void Begin()
    {
        Entity.SetActive(true);
        SetEnabled();
    }
}
