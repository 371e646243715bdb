using Emberwold.Engine;

namespace Emberwold;

/// <summary>Works for as long as the device is worn, by the game's clock.</summary>
public abstract class LastingFeature : WornFeature
{
    [Authored] private float amountPerSecond = 1f;

    protected override void SetAmount(float amount) => amountPerSecond = amount;

    protected override void OnFrame()
    {
        if (TimeCounter.Instance.IfExists() is { } clock && Player.Instance.IfExists() is { } player)
        {
            Apply(player, amountPerSecond, clock);
        }
    }

    protected abstract void Apply(Player player, float amountPerSecond, TimeCounter clock);
}
