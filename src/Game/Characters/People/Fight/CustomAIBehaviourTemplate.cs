namespace Emberwold.Vantrel;

/// <summary>
/// The frame of a behaviour: copy it to begin a new one. By itself it has somebody stay where he is. For makers of levels: see
/// FightYard.
/// </summary>
public sealed class CustomAIBehaviourTemplate : CustomAIBehaviour
{
    public override void Initiate()
    {
        base.Initiate();
    }

    public override void AICycle()
    {
    }

    public override void EachFrame()
    {
    }

    public override void OnEndBehaviour()
    {
    }
}
