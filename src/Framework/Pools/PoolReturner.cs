using Emberwold.Engine;

namespace Emberwold;

/// <summary>Gives a pooled object back some time after it was handed out.</summary>
public sealed class PoolReturner : Component
{
    /// <summary>Seconds of game time.</summary>
    public float time = 5f;

    private double removeTime;

    protected override void OnEnabled()
    {
        removeTime = Time.Now + time;
        UpdateManager.RegisterUpdateHandler(UpdateHandler);
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    private void UpdateHandler()
    {
        if (Time.Now >= removeTime)
        {
            Pool.Instance.ReturnToPool(Entity);
        }
    }
}
