using Emberwold.Engine;

namespace Emberwold;

/// <summary>On an item's template: the player reads its text.</summary>
public sealed class ReadEventHandler : Component, IReadHandler
{
    [Authored] private GameEvent onReading = new();

    public void OnStartReading() => onReading.Raise();
}
