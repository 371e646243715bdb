/*
 * Gives the character's stay-still behaviour a new target, without ordering him to stay still.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>Where a character stands when he stays still.</summary>
[Phrase("{npc} has the post {target}")]
public sealed class ChangeStayStillPoint : CharacterAction
{
    [Authored] private SceneObjectReference target = new();

    protected override void Act(BaseScript mind)
    {
        PeacefulBehaviour? peace = FindPeace(mind);
        // FindPeace has already logged a missing PeacefulBehaviour; a missing stayStill is passed
        // over in silence.
        if (peace != null && peace.stayStill is { } stay)
        {
            stay.target = target;
        }
    }
}
