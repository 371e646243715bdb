using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes to a place of the level's choice and fires from there, so that the enemy keeps his head down.</summary>
public sealed class SuppressBehaviour : FightingBehaviour
{
    [Authored] private Transform? suppressPos;

    public SuppressBehaviour() => behaveLevel = BehaviourLevel.Combat;

    public void SetTransformPos(Transform t)
    {
        suppressPos = t;
        TargetVector = t.Position;
    }

    public override void Initiate()
    {
        base.Initiate();
        if (suppressPos != null)
        {
            TargetVector = suppressPos.Position;
        }
    }
}
