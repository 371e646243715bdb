using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes into the enemy's side by a way that the level lays out, and fights from covers once he is there.</summary>
public sealed class FlankBehaviour : FightingBehaviour
{
    [Authored] private Transform[] flankPositions = [];

    private int currentPatrolIndex;

    public FlankBehaviour() => behaveLevel = BehaviourLevel.Combat;

    public void SetNodes(Transform[] nodes)
    {
        flankPositions = nodes;
        currentPatrolIndex = 0;
    }

    public override void AICycle()
    {
        while (currentPatrolIndex < flankPositions.Length)
        {
            TargetVector = flankPositions[currentPatrolIndex].Position;
            if (Vector3.Distance(myTransform.Position, TargetVector) > baseScript.closeEnoughToPatrolNodeDist)
            {
                return;
            }

            currentPatrolIndex++;
        }

        baseScript.SetCombatBehaviour(baseScript.GetBehaviour<BattleBehaviour>());
    }
}
