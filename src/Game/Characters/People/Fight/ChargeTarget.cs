namespace Emberwold.Vantrel;

/// <summary>Goes for his enemy and knows no covers; or to his post, where he has one.</summary>
public sealed class ChargeTarget : FightingBehaviour
{
    public override void AICycle()
    {
        if (baseScript.keyTransform != null)
        {
            TargetVector = baseScript.keyTransform.Position;
        }
        else if (baseScript.targetTransform != null)
        {
            HoldOrCharge();
        }
    }
}
