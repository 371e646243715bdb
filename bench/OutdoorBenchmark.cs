using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// What the farm costs as it is played: 1280 × 720, the view at 0.65, the eye walking through the yard and looking round. Each
/// frame lasts a thirtieth of a second and waits until its picture is finished.
/// </summary>
internal sealed class OutdoorBenchmark : IBenchmark
{
    private const string Name = "outdoors: a frame of the farm, walking and looking round";
    private const float Frame = 1f / 30f;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Name))
        {
            return;
        }

        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        var world = new World(window);
        TypeNames.AddAssembly(typeof(Player).Assembly);
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
        world.Scenes.Load("Farm");
        world.RunFrame(Frame);
        Transform eye = Objects.FindFirst<Camera>()!.Transform;
        Vector3 start = eye.Position;
        float time = 0f;
        bench.Measure(Name, () =>
        {
            time += Frame;
            eye.Position = start + new Vector3(MathF.Sin(time * 0.2f) * 6f, 0f, (1f - MathF.Cos(time * 0.2f)) * 8f);
            eye.EulerAngles = new Vector3(0f, 17f + (time * 24f), 0f);
            world.RunFrame(Frame);
            window.Gl.Finish();
        }, 450);
        world.Shutdown();
    }
}
