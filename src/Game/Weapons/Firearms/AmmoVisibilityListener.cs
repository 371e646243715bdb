using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows the shell that a hand brings to the port of a <see cref="Shotgun"/>. Clips call it.</summary>
public sealed class AmmoVisibilityListener : Component
{
    [Authored] private Entity? ammoShell;

    public void ShowAmmo() => ammoShell.IfExists()?.SetActive(true);

    public void HideAmmo() => ammoShell.IfExists()?.SetActive(false);
}
