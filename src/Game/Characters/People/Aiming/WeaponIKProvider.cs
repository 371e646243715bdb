using Emberwold.Engine;

namespace Emberwold;

/// <summary>On a weapon that persons carry: where their hands go, and how it lies at the shoulder.</summary>
public sealed class WeaponIKProvider : Component
{
    public IKTarget leftHand = new();
    public IKTarget rightHand = new();

    /// <summary>Its local place and rotation are those of the weapon, seen from its butt.</summary>
    public Transform weaponOrientation = null!;
}
