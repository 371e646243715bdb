using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// A character goes to an object of the level, looks where that looks, and stays until he is told something else.
/// </summary>
[Phrase("{npc} walks to {target}", Sets = "keepRotation: yes")]
[Phrase("{npc} runs to {target}", Sets = "keepRotation: yes, shouldRun: yes")]
public sealed class MoveToPoint : CharacterAction
{
    [Authored] private SceneObjectReference target = new();
    [Authored] private bool shouldRun;
    [Authored] private bool keepRotation;

    protected override void Act(BaseScript mind)
    {
        if (target.Object == null)
        {
            Log.Error("There are no target", this);
            return;
        }

        PeacefulBehaviour? peace = FindPeace(mind);
        if (peace == null)
        {
            return;
        }

        if (peace.moveToPoint is not { } move)
        {
            Log.Error("There are no move to point behaviour", this);
            return;
        }

        move.SetPoint(target, shouldRun, keepRotation);
        peace.Order(PeacefulBehaviour.BehaviourType.MoveToPoint);
    }
}
