namespace Emberwold;

/// <summary>Marks the level of a random encounter, which is left for good.</summary>
public sealed class EncounterController : Singleton<EncounterController>
{
    public static bool IsEncounterLevel => HasInstance;

    protected override void OnSecond() => TakePlace();
}
