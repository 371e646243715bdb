using System.Text;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>What the object model itself costs.</summary>
internal sealed class CoreBenchmark : IBenchmark
{
    private const string Frame = "core: frame of 10,000 entities with an empty hook";
    private const string Scene = "core: loading a scene of 5,000 entities";

    public void Run(Bench bench)
    {
        if (bench.IsWanted(Frame))
        {
            var world = new World();
            for (int i = 0; i < 10_000; i++)
            {
                new Entity("Idle").Add<Idle>();
            }

            bench.Measure(Frame, () => world.RunFrame(0.016f));
            world.Shutdown();
        }

        if (bench.IsWanted(Scene))
        {
            MeasureLoading(bench);
        }
    }

    private static void MeasureLoading(Bench bench)
    {
        using var content = new TestContent();
        content.Write("Crowd.scene", WriteScene());
        bench.Measure(
            Scene,
            () =>
            {
                var world = new World();
                world.Scenes.Load("Crowd");
                world.RunFrame(0f);
            },
            times: 20);
    }

    private static string WriteScene()
    {
        var text = new StringBuilder("{ entities: [\n");
        for (int i = 0; i < 5_000; i++)
        {
            text.Append($"  {{ id: \"e{i}\", name: \"Entity {i}\", position: [{i % 70}, 0, {i / 70}], rotation: [0, {i % 360}, 0],")
                .Append($" components: [ {{ $type: \"Idle\", speed: {i % 9}.5, label: \"Label {i}\" }} ] }},\n");
        }

        return text.Append("] }\n").ToString();
    }
}
