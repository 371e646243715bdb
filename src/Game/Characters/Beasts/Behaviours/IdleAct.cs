using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something that a creature does while it stands about.</summary>
public sealed class IdleAct
{
    /// <summary>The animator's trigger for it.</summary>
    [Authored] private AnimatorKey key = new();

    /// <summary>The share of pauses in which it comes to this, among those that nothing before it has taken.</summary>
    [Authored] private float chance = 0.3f;
    [Authored] private GameEvent onAct = new();

    public AnimatorKey Key => key;

    public float Chance => chance;

    public GameEvent OnAct => onAct;
}
