/*
 * Runs the player's prefab in an otherwise empty, windowless world and times frames with the HUD
 * on and then with it switched off, so the difference is the HUD's share. One frame has to pass
 * after the player is made before the HUD is fetched. The HUD isn't switched on again, so its
 * figure has to come first.
 */
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What the HUD costs while one plays, before anything is drawn.</summary>
internal sealed class HudBenchmark : IBenchmark
{
    private const string With = "hud: frame of a player in an empty level";
    private const string Without = "hud: the same without a HUD";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(With) && !bench.IsWanted(Without))
        {
            return;
        }

        GameContent.Open();
        var world = new World();
        UpdateManager.Init();
        Assets.Load<Entity>("Player/Player")!.Copy();
        world.RunFrame(0.016f);
        UIManager hud = UIManager.Instance!;

        // It waits for the item database, which isn't here.
        Objects.FindFirst<Inventory>()!.ComponentEnabled = false;
        float health = 0f;
        bench.Measure(With, () =>
        {
            // A new value in each frame keeps the health display from resting on an unchanged one.
            // The remainder keeps it below 100.
            health = (health + 0.01f) % 100f;
            hud.FPPlayer.HUDUpdateHpPercent!(health);
            world.RunFrame(0.016f);
        }, times: 5000);
        hud.Entity.SetActive(false);
        bench.Measure(Without, () => world.RunFrame(0.016f), times: 5000);
        world.Shutdown();
    }
}
