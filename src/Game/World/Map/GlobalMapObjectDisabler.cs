namespace Emberwold;

/// <summary>Its object isn't there on the world map.</summary>
public sealed class GlobalMapObjectDisabler : GlobalMapDisabler
{
    protected override void SetState(bool isOnMap) => Entity.SetActive(!isOnMap);
}
