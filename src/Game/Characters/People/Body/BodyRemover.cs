using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Takes a dead body away once the player has left it, together with what it carries. One that a quest needs stays, and so does
/// what was never to be searched.
/// </summary>
public sealed class BodyRemover : Component
{
    /// <summary>Squared: 100 stands for 10 m.</summary>
    [Authored] private float distanceToRemove = 10f;

    /// <summary>Whose body it is: a creature's or a person's.</summary>
    [Authored] private AnimalHealth? health;
    [Authored] private HealthScript? npcHealth;

    private Box? box;

    private bool IsNeeded => (health != null && !(health.IsDead && health.IsQuestIndependent))
        || (npcHealth != null && !(npcHealth.IsDead && npcHealth.CanRemove));

    protected override void OnCreated()
    {
        box = Entity.GetInChildren<Box>(includeInactive: true);
        StartRoutine(WaitUntilLeft());
    }

    private IEnumerator<Wait> WaitUntilLeft()
    {
        yield return Wait.Seconds(Chance.Effects.Share);
        while (true)
        {
            Player? player = Player.Instance;
            if (!IsNeeded && player != null && box != null && box.QuestItemsCount == 0
                && Vector3.DistanceSquared(Transform.Position, player.Transform.Position) >= distanceToRemove)
            {
                box.Transform.SetParent(null);
                box.Entity.SetActive(false);
                Objects.Destroy(Entity);
                yield break;
            }

            yield return Wait.Seconds(1f);
        }
    }
}
