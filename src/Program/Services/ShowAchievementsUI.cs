using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it opens the list of achievements that the services keep.</summary>
public sealed class ShowAchievementsUI : Component
{
    protected override void OnStarted()
    {
        Entity.Get<Button>()!.onClick.Add(static () => GameServices.Current.ShowAchievements());
    }
}
