using Emberwold.Engine;

namespace Emberwold.QualityManagment;

/// <summary>What one graphics level switches on (true), and off when another one takes its place.</summary>
public sealed class QualityLevelChangeHandler
{
    [Authored] private GameEvent<bool> onChanged = new();

    public GameEvent<bool> OnChanged => onChanged;
}
