using System;
using System.Diagnostics;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>
/// The beginning of a game as it is played, 1280 × 720 at the default quality: from the menu into the first level, a walk through
/// the yard, and twenty changes of the level. Frames last a thirtieth of a second of game time and wait for their picture.
/// </summary>
internal sealed class RoadBenchmark : IBenchmark
{
    private const string Begin = "road: from the menu to the first step, without its waits";
    private const string Walk = "road: a frame of the walk through the yard";
    private const string Pause = "road: the collector's longest pause on that walk";
    private const string FirstTravel = "road: from farm to quarry the first time, the main thread's work";
    private const string Travel = "road: a change of the level, without its waits";
    private const string Growth = "road: managed memory after 20 more changes";
    private const string Resident = "road: the program's whole memory after them";
    private const float Frame = 1f / 30f;

    private SdlWindow _window = null!;
    private World _world = null!;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted("road: ") && !bench.IsWanted(FirstTravel))
        {
            return;
        }

        using var saves = new TestSaves();
        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        _window = window;
        _world = new World(window);
        GameContent.Open();
        StartHooks.Run(StartMoment.BeforeFirstScene);
        _world.Scenes.Load("MainMenu");
        RunFrames(3);
        StartHooks.Run(StartMoment.AfterFirstScene);

        var watch = Stopwatch.StartNew();
        Objects.FindAll<Button>().Find(button => button.Entity.Name == "New game")!.Click();
        RunFrames(2);
        FinishLoading();
        bench.Report(Begin, watch.Elapsed);

        _world.Input.Press(Key.W, down: true);
        TimeSpan longest = TimeSpan.Zero;
        TimeSpan before = GC.GetTotalPauseDuration();
        bench.Measure(
            Walk,
            () =>
            {
                // Round in a circle.
                _world.Input.MoveMouse(default, new Vector2(8f, 0f));
                RunFrames(1);
                TimeSpan now = GC.GetTotalPauseDuration();
                longest = now - before > longest ? now - before : longest;
                before = now;
            },
            times: 900);
        bench.Report(Pause, longest);
        _world.Input.Press(Key.W, down: false);

        // The first round trip fills what both levels keep.
        // Nobody leaves at once, and meanwhile the next level is read.
        RunFrames(60);
        TimeSpan worked = ThreadClock.Now;
        ChangeLevel();
        bench.Report(FirstTravel, ThreadClock.Now - worked);
        ChangeLevel();
        long kept = GetMemory();
        long resident = Environment.WorkingSet;
        bench.Measure(Travel, ChangeLevel, times: 20);
        bench.Report(Growth, TimeSpan.Zero, GetMemory() - kept);
        bench.Report(Resident, TimeSpan.Zero, Environment.WorkingSet - resident);
        _world.Shutdown();
    }

    private static long GetMemory() => GC.GetTotalMemory(forceFullCollection: true);

    private void ChangeLevel()
    {
        bool isAtFarm = _world.Scenes.Active.Name == "TestLevel1";
        ApplicationManager.Instance!.ChangeLevel(new Transfer(new SceneReference(isAtFarm ? "Levels/Quarry.scene" : "Levels/TestLevel1.scene"), "Road"));
        FinishLoading();
    }

    private void FinishLoading()
    {
        while (SceneLoadManager.SplashScreenIsVisible)
        {
            // Long frames, so that few are drawn while the game only waits.
            RunFrames(1, 0.25f);
        }
    }

    private void RunFrames(int count, float seconds = Frame)
    {
        for (int i = 0; i < count; i++)
        {
            _world.RunFrame(seconds);
            _window.Gl.Finish();
        }
    }
}
