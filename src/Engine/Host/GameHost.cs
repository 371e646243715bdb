using System;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>Owns the window and the world in it, and runs them until the window is closed.</summary>
public sealed class GameHost : IDisposable
{
    /// <summary>After a longer gap the game goes on where it was, instead of catching up.</summary>
    private const float LongestFrame = 1f / 3f;

    private const int FramesBetweenMemoryChecks = 300;

    private readonly IWindow _window;
    private RemoteControl? _remote;
    private bool _paused;

    public GameHost(IWindow window)
    {
        _window = window;
        World = new World(window);
    }

    public World World { get; }

    /// <summary>Lets another program steer this one through standard input and output.</summary>
    public void UseRemoteControl() => _remote = new RemoteControl(World);

    /// <summary>Runs the start hooks round the first scene, which is alive when this returns.</summary>
    public void Start(string firstScene)
    {
        SafeFile.FinishInterrupted();
        LayerTable.ApplyProject();
        StartHooks.Run(StartMoment.BeforeFirstScene);
        SceneLoad load = World.Scenes.Load(firstScene);
        World.Scenes.ChangeIfAsked();
        if (load.HasFailed)
        {
            throw new ContentException($"The first scene, {load.Scene.Path}, can't be loaded.");
        }

        StartHooks.Run(StartMoment.AfterFirstScene);
    }

    /// <summary>Runs frame after frame until somebody closes the window or the system asks the program to end.</summary>
    public void Run()
    {
        using PosixSignalRegistration terminate = CloseAt(PosixSignal.SIGTERM);
        using PosixSignalRegistration interrupt = CloseAt(PosixSignal.SIGINT);
        long last = Stopwatch.GetTimestamp();
        while (!_window.IsClosing)
        {
            long now = Stopwatch.GetTimestamp();
            float seconds = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            RunFrame(seconds);
        }
    }

    /// <summary>One turn of the loop. While the window is minimised the world stands still.</summary>
    public void RunFrame(float seconds)
    {
        _window.ReadEvents(World.Input);
        if (_window.IsMinimized != _paused)
        {
            _paused = _window.IsMinimized;
            World.NotifyPause(_paused);
            if (_paused)
            {
                World.GetSystem<AudioSystem>().Hush();
            }
        }

        if (!_paused)
        {
            World.RunFrame(_remote is { Pace: > 0f } ? _remote.Pace : Math.Min(seconds, LongestFrame));
            if (World.Clock.FrameNumber % FramesBetweenMemoryChecks == 0)
            {
                Memory.Watch();
            }
        }

        _remote?.Run();
        _window.ShowFrame();
    }

    public void Dispose()
    {
        World.NotifyQuit();
        World.Shutdown();
        _window.Dispose();
    }

    private PosixSignalRegistration CloseAt(PosixSignal signal)
    {
        return PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            _window.Close();
        });
    }
}
