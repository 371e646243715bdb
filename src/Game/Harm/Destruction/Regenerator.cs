using Emberwold.Decorations;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Heals the <see cref="Destructable"/> beside it, as long as that isn't destroyed. For makers of levels: see Range.
/// </summary>
public sealed class Regenerator : Component
{
    private const float Nothing = 1e-5f;

    /// <summary>Points of health a second.</summary>
    [Authored] private float amount = 1f;

    private Destructable? destructable;

    protected override void OnEnabled()
    {
        destructable = Entity.Get<Destructable>();
        UpdateManager.RegisterUpdateHandler(Heal);
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(Heal);

    private void Heal()
    {
        if (destructable != null && destructable.HealthAmount > Nothing)
        {
            destructable.HealthAmount += amount * Time.Frame;
        }
    }
}
