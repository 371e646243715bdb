using System;
using System.Threading;
using Emberwold.Engine;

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

    /// <summary>They are read and joined beside the game, which runs faster here than any clock.</summary>
    public NavMesh WaitForWays()
    {
        string kind = new AgentKind().Name;
        NavigationSystem ways = World.GetSystem<NavigationSystem>();
        for (int i = 0; i < 2000 && (ways.IsJoining || ways.GetMesh(kind) is null); i++)
        {
            Thread.Sleep(10);
            Run();
        }

        return ways.GetMesh(kind) ?? throw new InvalidOperationException("There are no ways.");
    }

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
