using Emberwold.Engine;

namespace Emberwold;

/// <summary>Parts the very first start of the game from all later ones. For makers of levels: see MenuYard.</summary>
public sealed class FirstTimeLoadingController : Component
{
    public GameEvent onFirstTime = new();
    public GameEvent onSecondTime = new();

    protected override void OnStarted() => (Preferences.HasKey(FirstTimeMarker.PrefsName) ? onSecondTime : onFirstTime).Raise();
}
