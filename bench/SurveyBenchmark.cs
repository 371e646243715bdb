/*
 * Searches each wanted level for the view that costs the most processor time, then measures it.
 * Run opens a window and a world, warms them up and sets the night; FindDearest tries 40 places in
 * 6 directions, 240 views in all. The winner is drawn for 150 frames as a plain figure, then for
 * 150 more with StageClock splitting the work into steps. Draw, Look and FindDearest rely on the
 * window, world and player of the present level, so these must be set up first.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>
/// Looks for the dearest view of each level, 1280 × 720 at the default quality, by the work that drawing it gives all cores, then
/// stays there for a while. Whoever has built a place sees here where to look.
/// </summary>
internal sealed class SurveyBenchmark : IBenchmark
{
    private const float Frame = 1f / 30f;
    private const int Places = 40;
    private const int Directions = 6;
    private const int Frames = 150;

    /// <summary>Lamps burn, and the flashlight is on.</summary>
    private const double Night = 0.9;

    private static readonly string[] s_levels = ["TestLevel1", "Quarry", "Sawmill", "Moor", "Adit", "Clearing"];

    /// <summary>
    /// One clock serves all levels. Its marks do nothing until Begin, and End stops it again, so
    /// the next level's search runs without them.
    /// </summary>
    private readonly StageClock _clock = new();
    private SdlWindow _window = null!;
    private World _world = null!;

    public void Run(Bench bench)
    {
        foreach (string level in s_levels)
        {
            string name = $"dearest view: {level}";
            if (!bench.IsWanted(name))
            {
                continue;
            }

            // Saves and window live for one turn of the loop and are disposed after the world's
            // Shutdown, the window first.
            using var saves = new TestSaves();
            using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
            _window = window;
            _world = GameContent.OpenIn(window);
            _world.Scenes.Load(level);
            Draw(60);
            EventManager.Instance.StartAI();
            Objects.FindAll<TimeController>().ForEach(static clock => clock.NormalizedTimeOfDay = Night);
            Player.Instance!.FlashlightSwitch();
            Draw(60);
            (Vector3 place, float yaw) = FindDearest(level);
            Look(place, yaw);
            Draw(60);
            bench.Measure($"{name}, at {place.X:0.0}, {place.Y:0.0}, {place.Z:0.0} towards {yaw:0}°", () => Draw(1), Frames);
            // Only after the plain figure: once the clock runs, every mark waits for the drawing
            // to finish, which would distort that figure.
            _clock.Watch(_window, _world, Player.Instance.FPCamera.Camera);
            _clock.Begin();
            Draw(Frames);
            Console.WriteLine("    " + _clock.End(Frames));
            _world.Shutdown();
        }
    }

    private (Vector3 Place, float Yaw) FindDearest(string level)
    {
        var corners = new List<Vector3>();
        _world.GetSystem<NavigationSystem>().GetMesh("Person")!.GetVertices(corners);
        // The length of the name is the same in every run, so the same mesh gives the same places;
        // a string's hash code would change from run to run.
        var random = new Random(level.Length);
        (Vector3 Place, float Yaw) dearest = default;
        TimeSpan most = TimeSpan.Zero;
        for (int i = 0; i < Places; i++)
        {
            Vector3 place = corners[random.Next(corners.Count)];
            for (int direction = 0; direction < Directions; direction++)
            {
                float yaw = direction * 360f / Directions;
                Look(place, yaw);

                // Shadows and grass that belong to a place are drawn when one comes there, and count for nothing here.
                Draw(direction == 0 ? 16 : 2);
                // This adds up the time of all the process's threads: four cores busy for 10 ms
                // count as 40 ms.
                TimeSpan before = Environment.CpuUsage.TotalTime;
                Draw(2);
                TimeSpan work = Environment.CpuUsage.TotalTime - before;
                if (work > most)
                {
                    (most, dearest) = (work, (place, yaw));
                }
            }
        }

        return dearest;
    }

    private static void Look(Vector3 place, float yaw)
    {
        // Health is filled up at every look, so that harm taken while the AI runs doesn't add up
        // over the survey.
        Player.Instance!.DamageHandler.CurrentHealth = 100f;
        Player.Instance.FPController.SetPosition(place + new Vector3(0f, 0.1f, 0f));
        Player.Instance.FPCamera.SetRotation(new Vector2(4f, yaw));
    }

    private void Draw(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            // Sets the start from which the frame's first mark counts. The last one, "interface",
            // takes whatever is left after the final pass.
            _clock.BeginFrame();
            _world.RunFrame(Frame);
            _window.Gl.Finish();
            _clock.Note("interface");
        }
    }
}
