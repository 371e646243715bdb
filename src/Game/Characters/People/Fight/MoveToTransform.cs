namespace Emberwold.Vantrel;

/// <summary>Goes to his post and stays there.</summary>
public sealed class MoveToTransform : CustomAIBehaviour
{
    public override void AICycle()
    {
        if (baseScript.keyTransform != null)
        {
            TargetVector = baseScript.keyTransform.Position;
        }
    }
}
