using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A launcher that lies in the level: one sees whether it is loaded.</summary>
public sealed class RPGPickup : Component
{
    [Authored] private Transform rocket = null!;

    protected override void OnEnabled() => StartRoutine(ShowRocket());

    private IEnumerator<Wait> ShowRocket()
    {
        PickUpItem pickUp = Entity.Get<PickUpItem>()!;
        while (pickUp.Item is null)
        {
            yield return Wait.NextFrame;
        }

        rocket.Entity.SetActive(pickUp.Item is WeaponItem { Ammo.Count: > 0 });
    }
}
