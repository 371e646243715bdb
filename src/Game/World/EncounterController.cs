using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks the level of a random encounter, which is left for good.</summary>
public sealed class EncounterController : Component
{
    private static EncounterController? instance;

    public static bool IsEncounterLevel => instance != null;

    protected override void OnCreated() => instance = this;
}
