using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks the level of the world map. Who arrives there without a place of his own arrives here.</summary>
public partial class GlobalMapController : Component
{
    private static GlobalMapController? instance;

    public static bool IsGlobalMapLevel => instance != null;

    protected override void OnCreated() => instance = this;
}
