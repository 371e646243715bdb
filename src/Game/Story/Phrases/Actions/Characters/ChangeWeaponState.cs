using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// Whether one sees that he has a weapon. While he hides it he begins no fight. Who fights already keeps it in his hands.
/// </summary>
[Phrase("{npc} hides the weapon", Sets = "idle: yes")]
[Phrase("{npc} shows the weapon", Sets = "idle: no")]
public sealed class ChangeWeaponState : CharacterAction
{
    [Authored] private bool idle = true;

    protected override void Act(BaseScript mind)
    {
        if (mind.gunScript != null)
        {
            mind.gunScript.IsIdle = idle;
        }
    }
}
