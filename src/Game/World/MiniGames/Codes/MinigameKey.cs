using Emberwold.Engine;

namespace Emberwold;

/// <summary>A key that types what is written on it.</summary>
public sealed class MinigameKey : Component
{
    [Authored] private MinigameTextField field = null!;

    protected override void OnStarted()
    {
        Text label = Entity.GetInChildren<Text>()!;
        Entity.Get<Button>()!.onClick.Add(() => field.Add(label.Content));
    }
}
