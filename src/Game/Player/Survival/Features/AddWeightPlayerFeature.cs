/*
 * Shifts the bag's weight limit once on Init and takes the same shift back on removal, with
 * nothing done per frame.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets who wears it carry more, or less.</summary>
public sealed class AddWeightPlayerFeature : WornFeature
{
    [Authored] private Mode mode;

    /// <summary>Kilograms.</summary>
    [Authored] private int amount = 1;

    private int change;

    public enum Mode
    {
        Add = 0,
        Remove = 1,
    }

    protected override string FeatureName => "weight";

    public override void Init(SpecialItemHolder holder)
    {
        base.Init(holder);
        // Worked out after base.Init, which may replace the amount through SetAmount, and kept so
        // that removal undoes exactly this: Remove with 5 gives -5, and subtracting -5 restores
        // the limit.
        change = mode == Mode.Add ? amount : -amount;
        Bag.Instance!.MaxWeight += change;
    }

    protected override void SetAmount(float amount) => this.amount = (int)amount;

    protected override void OnRemoved()
    {
        if (Bag.Instance.IfExists() is { } inventory)
        {
            inventory.MaxWeight -= change;
        }
    }
}
