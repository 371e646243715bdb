using Emberwold.Engine;

namespace Emberwold;

/// <summary>Remembers for good that the game has been started before. For makers of levels: see MenuYard.</summary>
public sealed class FirstTimeMarker : Component
{
    private const string prefsName = "ZTWasLoadedBefore";

    public static string PrefsName => prefsName;

    protected override void OnStarted() => Preferences.SetText(prefsName, prefsName);
}
