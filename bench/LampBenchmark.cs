/*
 * Times frames of the farm at night from three fixed places, each with and without a spot light
 * carried by the camera. Every combination gets its own window and world, built from nothing and
 * shut down afterwards, so lights and entities of one can't add to the next. A frame counts as
 * done only when the graphics calls have finished.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What lamps cost: the farm at night, at 1280 × 720 with the view at 0.65, from places where many of them shine.</summary>
internal sealed class LampBenchmark : IBenchmark
{
    private const float Frame = 1f / 30f;

    private static readonly (string Name, Vector3 Eye, Vector3 Turn)[] s_views =
    [
        ("lamps: the yard at night", new Vector3(4.5f, 2.1f, 12f), new Vector3(4f, 32f, 0f)),
        ("lamps: the kitchen", new Vector3(16f, 1.4f, 26.6f), new Vector3(6f, 345f, 0f)),
        ("lamps: the cellar", new Vector3(10.5f, -0.7f, 31.55f), new Vector3(13f, 144f, 0f)),
    ];

    public void Run(Bench bench)
    {
        foreach ((string name, Vector3 eye, Vector3 turn) in s_views)
        {
            Measure(bench, name, eye, turn, hasTorch: false);
            // The longer name is a measurement of its own and is checked separately, so either
            // variant can be wanted without the other.
            Measure(bench, name + ", with a torch", eye, turn, hasTorch: true);
        }
    }

    private static void Measure(Bench bench, string name, Vector3 eye, Vector3 turn, bool hasTorch)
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
        Assets.Load<Entity>("Places/Farm")!.Copy();
        ShadowEnabler.ChooseDefault();
        // The time is a share of the day: 0.92 of 24 hours is shortly after 22:00.
        Assets.Load<Entity>("Sky/Daylight")!.Copy().Get<TimeController>()!.NormalizedTimeOfDay = 0.92;
        Camera camera = new Entity("Camera").Add<Camera>();
        camera.RenderScale = 0.65f;
        camera.Transform.Position = eye;
        camera.Transform.EulerAngles = turn;
        if (hasTorch)
        {
            // As a child of the camera's entity the torch follows its place and turn; the offset
            // below is relative to the eye.
            Light torch = new Entity("Torch", camera.Entity).Add<Light>();
            torch.Kind = LightKind.Spot;
            torch.Angle = 58f;
            torch.Range = 28f;
            torch.Intensity = 6.5f;
            torch.Transform.LocalPosition = new Vector3(0.28f, -0.26f, 0.1f);
        }

        void Go()
        {
            world.RunFrame(Frame);
            // Without this wait the time could end while the graphics card still draws, and most
            // of the lamps' cost would be missed.
            window.Gl.Finish();
        }

        // 90 frames of a thirtieth are three seconds of the world's time, run before the
        // measurement so that one-time loading stays out of it.
        for (int i = 0; i < 90; i++)
        {
            Go();
        }

        bench.Measure(name, Go);
        world.Shutdown();
    }
}
