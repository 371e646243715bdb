namespace Emberwold.Tests;

/// <summary>A world with the game's own content and an empty data folder, ready for any level.</summary>
public sealed class ShippedWorld : TestWorld
{
    // Both are there before the world, which may look into them at once.
    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();

    public ShippedWorld()
    {
        TaskManager.Init();
        UpdateManager.Init();
    }

    public ShippedContent Content => _content;

    public override void Dispose()
    {
        try
        {
            base.Dispose();
        }
        finally
        {
            _saves.Dispose();
            _content.Dispose();
        }
    }
}
