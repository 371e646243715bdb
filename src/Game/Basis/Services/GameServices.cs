namespace Emberwold;

/// <summary>The services that the game uses: those of this computer, until somebody puts others here.</summary>
public static class GameServices
{
    public static IGameServices Current { get; set; } = new LocalServices();
}
