namespace Emberwold;

/// <summary>The service that shows adverts: a panel of the game's own, until somebody puts another one here.</summary>
public static class Adverts
{
    public static IAdverts Current { get; set; } = new PanelAdverts();
}
