using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hides the panel beside it while the player talks with somebody. For makers of levels: see PartsYard.</summary>
public sealed class MainHider : Component
{
    private CanvasGroup group = null!;

    protected override void OnStarted()
    {
        group = Entity.Get<CanvasGroup>()!;
        ConversationStateChanged.Published.Add(Follow);
    }

    protected override void OnRemoved() => ConversationStateChanged.Published.Remove(Follow);

    private void Follow(ConversationStateChanged change)
    {
        group.Alpha = change.State ? 0f : 1f;
        group.BlocksPointer = !change.State;
    }
}
