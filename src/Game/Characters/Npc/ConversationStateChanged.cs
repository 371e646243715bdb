using Emberwold.Engine;

namespace Emberwold;

/// <summary>The player begins to talk with somebody (true), or has stopped.</summary>
public readonly record struct ConversationStateChanged(bool State)
{
    public static GameEvent<ConversationStateChanged> Published { get; } = new();
}
