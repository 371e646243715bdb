using Emberwold.Engine;

namespace Emberwold.Weaponry;

/// <summary>Sets off what hangs on its event, once.</summary>
public abstract class Detonator : Component
{
    [Authored] private GameEvent onTrigger = new();

    public GameEvent OnTrigger => onTrigger;

    public bool isTriggered { get; private set; }

    protected void Trigger()
    {
        if (!isTriggered)
        {
            isTriggered = true;
            onTrigger.Raise();
        }
    }

    /// <summary>For whom it is meant, wherever a level has put him: leaves and stones don't set it off.</summary>
    protected static bool IsTarget(Collider other) => other.Entity.GetInParents<TargetMarker>() != null;
}
