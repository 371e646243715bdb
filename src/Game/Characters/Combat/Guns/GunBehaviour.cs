/*
 * Takes visibility changes and the notice of a death for a gun, and changes nothing on either.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Skeleton.</summary>
public sealed class GunBehaviour : Component, IAiDeathHandler
{
    public void SetWeaponVisibility(bool state) { }

    public void OnAiDied(bool isLoading) { }
}
