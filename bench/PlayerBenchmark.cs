using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What the player costs while he walks through the test yard; each frame here is one physics step.</summary>
internal sealed class PlayerBenchmark : IBenchmark
{
    private const float Step = 0.02f;

    public void Run(Bench bench)
    {
        Measure(bench, "player: the test yard without him", new Vector3(0f, 0.05f, -13f), 90f, isThere: false);
        Measure(bench, "player: a step and a frame, standing", new Vector3(0f, 0.05f, -13f), 90f, isThere: true);
        Measure(bench, "player: a step and a frame, on level ground", new Vector3(0f, 0.05f, -13f), 90f, isThere: true, Key.W, Key.LeftShift);
        Measure(bench, "player: a step and a frame, on stairs", new Vector3(0f, 0.05f, -19f), 90f, isThere: true, Key.W);
        Measure(bench, "player: a step and a frame, on hills", new Vector3(0f, 2f, 25f), 90f, isThere: true, Key.W);
    }

    private static void Measure(Bench bench, string name, Vector3 place, float yaw, bool isThere, params Key[] keys)
    {
        if (!bench.IsWanted(name))
        {
            return;
        }

        var world = new World();
        GameContent.Open();
        world.Scenes.Load("TestYard");
        world.RunFrame(Step);
        Player player = Player.Instance!;
        foreach (RigidBody other in Objects.FindAll<RigidBody>())
        {
            // Crates and platforms have costs of their own.
            other.Entity.SetActive(other.Transform.IsChildOf(player.Transform));
        }

        // It waits for the item database, which isn't here.
        player.Entity.FindInChildren("Backpack")!.SetActive(false);

        player.FPController.SetPosition(place);
        player.FPCamera.SetRotation(new Vector2(0f, yaw));
        for (int i = 0; i < 100; i++)
        {
            world.RunFrame(Step);
        }

        player.Entity.SetActive(isThere);
        foreach (Key key in keys)
        {
            world.Input.Press(key, down: true);
        }

        // Back and forth, so that he never comes to an end.
        int frames = 0;
        bench.Measure(name, () =>
        {
            if (++frames % 250 == 0)
            {
                player.FPCamera.Yaw = 360f - player.FPCamera.Yaw;
            }

            world.RunFrame(Step);
        }, 2000);
        world.Shutdown();
    }
}
