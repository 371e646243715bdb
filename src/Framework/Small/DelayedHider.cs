using Emberwold.Engine;

namespace Emberwold;

/// <summary>Destroys its whole object some time after the start. For makers of levels.</summary>
public sealed class DelayedHider : Component
{
    /// <summary>Seconds of game time.</summary>
    public float delay = 1f;

    protected override void OnStarted() => Objects.Destroy(Entity, delay);
}
