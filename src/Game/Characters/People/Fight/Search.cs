namespace Emberwold.Vantrel;

/// <summary>Follows an enemy as long as he knows of one, and stays where he is otherwise.</summary>
public sealed class Search : CustomAIBehaviour
{
    public override void AICycle()
    {
        if (baseScript.targetTransform == null)
        {
            TargetVector = myTransform.Position;
        }
        else if (baseScript.navmeshInterfaceClass.GetRemainingDistance() < baseScript.radiusToCallOffSearch)
        {
            TargetVector = baseScript.EnemyPlace;
        }
    }
}
