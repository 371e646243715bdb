namespace Emberwold.Vantrel;

/// <summary>Goes about as people do who expect trouble: quickly, and without sitting down.</summary>
public sealed class AlertBehaviour : WanderBehaviour
{
    protected override bool IsAtLeisure => false;

    protected override float Speed => Mind.alertSpeed;
}
