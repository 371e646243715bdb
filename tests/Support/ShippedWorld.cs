using System;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold.Tests;

/// <summary>
/// A world with the game's own content and an empty data folder, ready for any level. With EMBERWOLD_WINDOW=1 it is drawn in a real
/// window and played by the sound library, which nothing else reaches at random: they may write where the runtime can't look.
/// </summary>
public sealed class ShippedWorld : TestWorld
{
    /// <summary>Seconds that a frame in a window lasts at least: as on a modest machine, for much play in little time.</summary>
    private const float LeastDrawn = 0.039f;

    // Both are there before the world, which may look into them at once.
    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly IWindow? _window;
    private float _undrawn;

    public ShippedWorld()
        : this(OpenWindowIfAsked())
    {
    }

    private ShippedWorld(IWindow? window)
        : base(window)
    {
        _window = window;
        if (window is not null)
        {
            // What matters is how much is played.
            QualityManager.GraphicsQuality = 0;
            QualityManager.GraphicsLevel = 0;
            QualityManager.ResolutionRatio = QualityManager.MinResoultionScaler;
        }

        TaskManager.Init();
        UpdateManager.Init();
    }

    public ShippedContent Content => _content;

    /// <summary>They are read and joined beside the game, and are there after a few frames.</summary>
    public NavMesh WaitForWays()
    {
        string kind = new AgentKind().Name;
        NavigationSystem ways = World.GetSystem<NavigationSystem>();
        for (int i = 0; i < 20 && (ways.IsJoining || ways.GetMesh(kind) is null); i++)
        {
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
            _window?.Dispose();
            _saves.Dispose();
            _content.Dispose();
        }
    }

    protected override void RunFrame(float seconds)
    {
        if (_window is null)
        {
            base.RunFrame(seconds);
        }
        else if ((_undrawn += seconds) >= LeastDrawn)
        {
            _window.ReadEvents(World.Input);
            base.RunFrame(_undrawn);
            _undrawn = 0f;

            // The game would have it wait for the next frame's time.
            _window.FrameRateTarget = 0;
            _window.ShowFrame();
        }
    }

    private static SdlWindow? OpenWindowIfAsked()
    {
        bool isAsked = Environment.GetEnvironmentVariable("EMBERWOLD_WINDOW") == "1";
        AudioSystem.UsesSoundCard |= isAsked;
        return isAsked ? new SdlWindow("Emberwold", 320, 180) { VerticalSync = false } : null;
    }
}
