/*
 * Times frames of several places while the eye follows a fixed path and turns round. Each
 * measurement opens its own window and world, copies the place, its people and a sky into an empty
 * scene, and adds a camera. The path depends only on a time value kept beside it: it is run
 * through once in long steps as a warm-up, then reset and measured in real frames, so each run
 * sees the same views.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// What the places of the game cost as they are played: 1280 × 720, the view at 0.65, the eye walking through them and looking
/// round. Each frame lasts a thirtieth of a second and waits until its picture is finished.
/// </summary>
internal sealed class OutdoorBenchmark : IBenchmark
{
    private const float Frame = 1f / 30f;
    /// <summary>
    /// Hours of the day, divided by 24 when the sky is set: 19.1 becomes about 0.8.
    /// </summary>
    private const float Morning = 9.6f;
    private const float Evening = 19.1f;

    public void Run(Bench bench)
    {
        Measure(bench, "outdoors: a frame of the farm, walking and looking round", "Places/Farm", new Vector3(0.2f, 3.8f, -3f));
        Measure(bench, "outdoors: a frame of the barn, walking and looking round", "Places/Farm", new Vector3(36f, -0.7f, 6f));
        Measure(bench, "outdoors: a frame of the quarry, walking and looking round", "Places/Quarry", new Vector3(0f, 1.8f, -18f));
        Measure(bench, "outdoors: a frame of the farm in the evening", "Places/Farm", new Vector3(0.2f, 3.8f, -3f), hour: Evening);
        Measure(bench, "outdoors: a frame of the sawmill's yard in the evening, with 20 people", "Places/Sawmill",
            new Vector3(1f, 1.8f, -9f), hour: Evening, people: 20);
        Measure(bench, "outdoors: a frame of the burning mine's gallery, looking round", "Places/Adit", new Vector3(0f, 1.8f, -24f), "Sky/Underground");
        Measure(bench, "outdoors: a frame of the burning mine's hall, looking round", "Places/Adit", new Vector3(0f, 1.9f, 8f), "Sky/Underground");
    }

    private static void Measure(Bench bench, string name, string place, Vector3 start, string sky = "Sky/Daylight",
        float hour = Morning, int people = 0)
    {
        if (!bench.IsWanted(name))
        {
            return;
        }

        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        var world = new World(window);
        GameContent.Open();
        world.Scenes.Load("Empty");
        world.RunFrame(Frame);
        Assets.Load<Entity>(place)!.Copy();
        for (int i = 0; i < people; i++)
        {
            // Round the fire, each a golden angle further on.
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            // The distance grows with the number, from 2.5 for the first to 8.2 for the twentieth,
            // so people on similar angles don't stand in each other.
            float away = 2.5f + (i * 0.3f);
            // Six looks in turn, numbered from 1: person 6 gets the same one as person 0.
            Assets.Load<Entity>($"People/Settler{1 + (i % 6)}")!.Copy(new Vector3(sine * away, 0f, cosine * away), Quaternion.Identity);
        }

        ShadowEnabler.ChooseDefault();
        Assets.Load<Entity>(sky)!.Copy().Get<TimeCounter>()!.NormalizedTimeOfDay = hour / 24f;
        Camera camera = new Entity("Camera").Add<Camera>();
        camera.Entity.Add<UndergroundRenderer>();
        camera.RenderScale = 0.65f;
        Transform eye = camera.Transform;
        float time = 0f;
        void Go(float seconds)
        {
            time += seconds;
            // At time 0 both offsets are 0, so the path begins at the start. It swings 6 to either
            // side and up to 16 along z, and closes after about 31 seconds.
            eye.Position = start + new Vector3(MathF.Sin(time * 0.2f) * 6f, 0f, (1f - MathF.Cos(time * 0.2f)) * 8f);
            eye.EulerAngles = new Vector3(0f, 17f + (time * 24f), 0f);
            // The world moves on by one frame's length whatever was passed in; only the eye takes
            // the longer steps of the warm-up.
            world.RunFrame(Frame);
            window.Gl.Finish();
        }

        // What is seen for the first time is prepared then, once.
        while (time < 30f)
        {
            // Steps of 0.4 seconds cover 30 seconds of the path in about 75 frames, nearly the
            // whole round.
            Go(0.4f);
        }

        time = 0f;
        // 450 frames of a thirtieth are 15 seconds, in which the eye, at 24 degrees a second,
        // turns round exactly once.
        bench.Measure(name, () => Go(Frame), 450);
        world.Shutdown();
    }
}
