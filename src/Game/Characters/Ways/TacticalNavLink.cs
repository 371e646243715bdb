/*
 * Registers itself with the current controller as a parkour link while enabled, and tells which
 * animation fits.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Beside a <see cref="NavigationLink"/>: how people get over it.</summary>
public sealed class TacticalNavLink : Component
{
    [Authored] private AnimType animtype = AnimType.Vault;

    public enum AnimType
    {
        Leap = 1,
        Vault = 2,
    }

    public AnimType GetAnimationType => animtype;

    /// <summary>
    /// Without a controller at this moment the link is skipped, and only another enabling tries
    /// again.
    /// </summary>
    protected override void OnEnabled() => ControllerScript.CurrentController.IfExists()?.AddParkourLink(this);

    protected override void OnDisabled() => ControllerScript.CurrentController.IfExists()?.RemoveParkourLink(this);
}
