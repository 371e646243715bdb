/*
 * Starts the game through its menu, then plays scripted scenes in one running world and prints a
 * line of figures for each. A scene is an action called before every frame; it works through the
 * same input, player and entities as the game. After a warm-up, each scene is played for two spans
 * of equal length: the first gives times, bytes and processor work, the second gives the breakdown
 * by stages. World, player and wolves live on from scene to scene, so only place, look and keys
 * are set anew.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Emberwold.Weaponry;

namespace Emberwold.Bench;

/// <summary>
/// The dearest minutes of the farm, played from the menu on: night, wolves, lamps, fire, the flashlight, shots and blasts. Each
/// figure is a line with the median and the slowest hundredth of all frames, the work of all cores and the bytes of a frame; the
/// line below says where the work goes. For that, frames of their own wait after each step, which makes them longer.
/// </summary>
internal sealed class NightBenchmark : IBenchmark
{
    private const float Frame = 1f / 30f;
    private const int Frames = 240;

    private readonly StageClock _clock = new();
    private readonly List<Entity> _wolves = new();
    private SdlWindow _window = null!;
    private World _world = null!;
    /// <summary>
    /// Counts from 1 within a scene, over warm-up and both spans; the scenes derive their rhythm
    /// from it.
    /// </summary>
    private int _frame;

    public void Run(Bench bench)
    {
        (string Name, Vector3 Place, Vector2 Look, Action Play)[] scenes =
        [
            ("night: walking through the yard", new Vector3(4.5f, 0.5f, 8f), new Vector2(4f, 32f), Walk),
            ("night: the kitchen, with the flashlight", new Vector3(16f, -0.1f, 26.6f), new Vector2(6f, 345f), LookRound),
            ("night: a fight in the yard", new Vector3(4.5f, 0.5f, 12f), new Vector2(4f, 32f), Fight),
            ("night: a fight seen from the kitchen", new Vector3(16f, -0.1f, 26.6f), new Vector2(6f, 345f), Fight),
        ];
        if (!Array.Exists(scenes, scene => bench.IsWanted(scene.Name)))
        {
            return;
        }

        using var saves = new TestSaves();
        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        _window = window;
        Begin();
        foreach ((string name, Vector3 place, Vector2 look, Action play) in scenes)
        {
            if (bench.IsWanted(name))
            {
                Player.Instance!.FPController.SetPosition(FindGround(place));
                Player.Instance.FPCamera.SetRotation(look);
                Measure(name, play);
            }
        }

        _world.Shutdown();
    }

    private static Vector3 FindGround(Vector3 place)
    {
        // Starts 1.5 above the given place and searches down to 7.5 below it, so a rough height is
        // enough.
        Physics.RayCast(place + new Vector3(0f, 1.5f, 0f), -Vector3.UnitY, 9f, out CastHit hit, LayerMask.Of(0));
        return hit.Point + new Vector3(0f, 0.05f, 0f);
    }

    private void Begin()
    {
        _world = new World(_window);
        GameContent.Open();
        // The order matters: the hooks run on both sides of the first scene, and the button can be
        // found only once the menu is there.
        StartHooks.Run(StartMoment.BeforeFirstScene);
        _world.Scenes.Load("MainMenu");
        RunFrames(3);
        StartHooks.Run(StartMoment.AfterFirstScene);
        Objects.FindAll<Button>().Find(button => button.Entity.Name == "New game")!.Click();
        RunFrames(2);
        // Frames of a quarter of a second pass the splash screen in fewer steps than the usual
        // thirtieth.
        while (SceneLoadManager.SplashScreenIsVisible)
        {
            RunFrames(1, 0.25f);
        }

        RunFrames(30);
        Objects.FindFirst<TimeController>()!.NormalizedTimeOfDay = 0.92;
        Player.Instance!.FlashlightSwitch();
        BaseItem pistol = Inventory.AllItems.First(item => item.PrefabName == "ServicePistol").Copy(1);
        Bag.Instance!.AddItem(pistol);
        Outfit.Instance!.AddItem(pistol, playSound: false, WearTypes.None);
        // Only possible now, since the player and its camera come with the started game.
        _clock.Watch(_window, _world, Player.Instance.FPCamera.Camera);
        RunFrames(60);
    }

    private void Walk()
    {
        _world.Input.Press(Key.W, down: true);
        _world.Input.MoveMouse(default, new Vector2(8f, 0f));
    }

    /// <summary>
    /// The sine repeats after about 126 frames, some 4.2 seconds, so the view swings to and fro and
    /// ends up near where it began.
    /// </summary>
    private void LookRound() => _world.Input.MoveMouse(default, new Vector2(MathF.Sin(_frame * 0.05f) * 12f, 0f));

    private void Fight()
    {
        LookRound();
        Player player = Player.Instance!;
        // Set in each frame, so that damage from wolves and blasts doesn't add up over the scene.
        player.DamageHandler.CurrentHealth = 100f;
        // Down for four frames and up for four, which makes a new press every eight frames, nearly
        // four in a second.
        _world.Input.Press(Key.MouseLeft, _frame % 8 < 4);
        Vector3 ahead = player.FPCamera.Camera.Transform.Forward;
        // Without this the count would stay at four once the first wolves are gone, and no new
        // ones would come.
        _wolves.RemoveAll(static wolf => wolf == null);
        if (_wolves.Count < 4)
        {
            // At most one wolf is added per frame, 12 ahead of the player and shifted sideways by
            // the number already there.
            Vector3 place = player.Transform.Position + (ahead * 12f) + new Vector3(_wolves.Count * 2f, 0f, 0f);
            _wolves.Add(Assets.Load<Entity>("Creatures/Wolf")!.Copy(FindGround(place), Quaternion.Identity));
        }

        // The warm-up ends at frame 150, so the first span has blasts at 225, 300 and 375 and the
        // second at 450, 525 and 600: three in each.
        if (_frame % 75 == 0)
        {
            Vector3 place = FindGround(player.Transform.Position + (ahead * 11f));
            Assets.Load<Entity>("Props/Charge")!.Copy(place, Quaternion.Identity).Get<Explosive>()!.Explode();
        }
    }

    private void Measure(string name, Action play)
    {
        void Go()
        {
            _frame++;
            play();
            RunFrames(1);
        }

        _frame = 0;
        // Five seconds of the scene pass before anything is counted.
        for (int i = 0; i < 150; i++)
        {
            Go();
        }

        var times = new double[Frames];
        TimeSpan workBefore = Environment.CpuUsage.TotalTime;
        long bytesBefore = GC.GetTotalAllocatedBytes(precise: true);
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Go();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        long bytes = (GC.GetTotalAllocatedBytes(precise: true) - bytesBefore) / Frames;
        // Processor time of the whole process, over all its threads, so it can be larger than the
        // time a frame takes.
        TimeSpan work = (Environment.CpuUsage.TotalTime - workBefore) / Frames;
        // Upwards: of 240 times, index 120 is the median and index 237 the 99 % mark, with two
        // slower ones behind it.
        Array.Sort(times);
        Console.WriteLine(
            $"{name,-45} {times[Frames / 2],7:0.0} ms, 99 %: {times[Frames * 99 / 100],7:0.0} {bytes,9:N0} bytes {work.TotalMilliseconds,7:0.0} ms work");
        _clock.Begin();
        for (int i = 0; i < Frames; i++)
        {
            Go();
        }

        Console.WriteLine("    " + _clock.End(Frames));
        // Released whether or not this scene pressed them, or the next one would begin walking or
        // shooting.
        _world.Input.Press(Key.W, down: false);
        _world.Input.Press(Key.MouseLeft, down: false);
    }

    private void RunFrames(int count, float seconds = Frame)
    {
        for (int i = 0; i < count; i++)
        {
            _clock.BeginFrame();
            _world.RunFrame(seconds);
            // Comes before the note, so the wait for the graphics card falls into the stage noted
            // there.
            _window.Gl.Finish();
            _clock.Note("interface");
        }
    }
}
