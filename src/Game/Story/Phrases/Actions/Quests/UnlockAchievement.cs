using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Tells the player's services that he has achieved something, by the name of its file in "Achievements".</summary>
[Phrase("unlock achievement {achievementId}")]
public sealed class UnlockAchievement : Action, IOnEnterHandler
{
    [Authored, UsesName("achievement")] private string achievementId = "";

    public void OnEnter(Transition? transition) => GameServices.Current.UnlockAchievement(achievementId);
}
