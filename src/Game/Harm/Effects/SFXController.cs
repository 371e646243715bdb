/*
 * One entity, made at start, empties the shared effect pool at each scene unload.
 */
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>Lets the pooled effects go with their level.</summary>
public sealed class SFXController : Component
{
    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init()
    {
        var controller = new Entity("SFX controller");
        // Otherwise it would go with its scene, and OnRemoved would end the subscription.
        controller.KeepAcrossScenes();
        controller.Add<SFXController>();
    }

    protected override void OnStarted() => Entity.World.Scenes.Unloaded += ClearPool;

    protected override void OnRemoved() => Entity.World.Scenes.Unloaded -= ClearPool;

    /// <summary>
    /// Whichever scene went, the whole pool is emptied.
    /// </summary>
    private static void ClearPool(Scene scene) => SFXHitManager.ClearPool();
}
