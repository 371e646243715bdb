/*
 * Opens the sleep UI when the InteractableObject on the same entity is used, unless an enemy is
 * within the radius or the player's status forbids sleep; if both hold, just the enemy notice is
 * shown.
 */
using Emberwold.Engine;
using Emberwold.Interactables;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Beside an <see cref="InteractableObject"/>: who uses it may sleep there, if nothing keeps him awake.</summary>
public sealed class Bed : Component
{
    /// <summary>
    /// One place is enough, because the check asks whether anything was found and does not read
    /// what it was.
    /// </summary>
    private static readonly Collider[] s_enemies = new Collider[1];

    /// <summary>Metres.</summary>
    [Authored] private float minEnemyRadius = 50f;
    [Authored] private LayerMask enemyMask;
    [Authored] private Entity? sleepUIPrefab;
    [Authored] private LocalizedStringBundle enemyIsNearMessage = new();
    [Authored] private LocalizedStringBundle cantSleepDueToStatusMessage = new();

    public void OnInteraction()
    {
        if (Physics.OverlapSphere(Transform.Position, minEnemyRadius, s_enemies, enemyMask) > 0)
        {
            EventManager.Instance.ShowNotice(enemyIsNearMessage);
        }
        else if (!Player.Instance!.CanSleepDueToStatus())
        {
            EventManager.Instance.ShowNotice(cantSleepDueToStatusMessage);
        }
        else if (sleepUIPrefab != null)
        {
            sleepUIPrefab.Copy();
        }
    }

    protected override void OnStarted() => Entity.Get<InteractableObject>()!.OnInteraction.Add(OnInteraction);
}
