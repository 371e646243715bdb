/*
 * Adds the authored count to the player's stat points on entering, then tells the dialogue windows
 * the same number.
 */
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>Lets the player learn more.</summary>
[Phrase("give {count} skill points")]
public sealed class AddSkillPoint : Action, IOnEnterHandler
{
    [Authored] private IntegerVariable? count;

    public void OnEnter(Transition? transition)
    {
        if (count == null)
        {
            Log.Error("You should set count varialble!", this);
            return;
        }

        StatStateHolder.Instance!.AddStatPoints(count.IntegerValue);
        // The points are already given; without a dialogue manager only the notice is left out.
        DialogueWindowsManager.Instance.IfExists()?.TellOfSkillPoints(count.IntegerValue);
    }
}
