using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>What a frame without drawing costs while raiders fight wardens, and how much of that the empty yard takes.</summary>
internal sealed class FightBenchmark : IBenchmark
{
    private const string Empty = "fights: a frame of the yard without any";
    private const string Full = "fights: a frame of the yard with 40 who fight";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Empty) && !bench.IsWanted(Full))
        {
            return;
        }

        using var saves = new TestSaves();
        var world = new World();
        GameContent.Open();
        UpdateManager.Init();
        Chance.Seed(1);
        world.Scenes.Load("FightYard");
        Run(world, 5);
        Objects.FindAll<BaseScript>().ForEach(static mind => Objects.DestroyNow(mind.Entity));
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        Run(world, 60);
        bench.Measure(Empty, () => Run(world, 1), 400);
        for (int i = 0; i < 40; i++)
        {
            bool isRaider = i % 2 == 0;
            var place = new Vector3((i * 1.5f) - 30f, 0f, isRaider ? 22f : -24f);
            Entity person = Assets.Load<Entity>(isRaider ? "Characters/RaiderWithCarbine" : "Characters/Warden")!
                .Copy(place, Angles.ToRotation(0f, isRaider ? 180f : 0f, 0f));
            person.Get<HealthScript>()!.health = 100000f;
            person.Get<TargetScript>()!.EnableAI();
        }

        Run(world, 600);
        bench.Measure(Full, () => Run(world, 1), 600);
        world.Shutdown();
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.RunFrame(1f / 60f);
        }
    }
}
