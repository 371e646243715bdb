/*
 * Adds to the player's additional armour once on Init and takes it off on removal, if the player
 * still exists.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Protects like armour.</summary>
public sealed class ChangeArmorFeature : WornFeature
{
    [Authored] private float amount = 10f;

    private float change;

    protected override string FeatureName => "armor";

    public override void Init(SpecialItemHolder holder)
    {
        base.Init(holder);
        // Copied after base.Init, which may have set the item's own value, so that removal
        // subtracts exactly what was added.
        change = amount;
        Player.Instance!.DamageHandler.AdditionalArmor += change;
    }

    protected override void SetAmount(float amount) => this.amount = amount;

    protected override void OnRemoved()
    {
        if (Player.Instance.IfExists() is { } player)
        {
            player.DamageHandler.AdditionalArmor -= change;
        }
    }
}
