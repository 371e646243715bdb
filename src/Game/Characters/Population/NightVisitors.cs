using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Population;

/// <summary>
/// Has the beasts of the night leave a level when it gets light: each goes back to one of the <see cref="Spawner"/>s below, and
/// is gone as soon as the player doesn't see it. Their dead lie until noon.
/// </summary>
public sealed class NightVisitors : Component
{
    [Authored] private List<NPCSaver> kinds = new();

    /// <summary>The hours between which they are about.</summary>
    [Authored] private float from = 19.5f;
    [Authored] private float to = 5f;

    /// <summary>Nobody vanishes, or has his refuge, nearer to the player than this.</summary>
    [Authored] private float nearPlayer = 28f;

    private readonly List<Spawner> refuges = new();
    private readonly List<NPCSaver> visitors = new();

    protected override void OnStarted()
    {
        Entity.GetAllInChildren(refuges, includeInactive: true);
        StartRoutine(SeeOff());
    }

    private IEnumerator<Wait> SeeOff()
    {
        const float Noon = 12f;
        while (true)
        {
            yield return Wait.Seconds(1f);
            if (Player.Instance == null || !GameClock.IsBetween(to, from))
            {
                continue;
            }

            NPCSaver.FindSavers(IsVisitor, visitors);
            foreach (NPCSaver visitor in visitors)
            {
                AnimalHealth? health = visitor.Entity.Get<AnimalHealth>();
                bool isDead = health != null && health.IsDead;
                if (isDead && (!GameClock.IsBetween(Noon, from) || !health!.IsQuestIndependent))
                {
                    continue;
                }

                Vector3 place = visitor.Transform.Position;
                if (!IsNearPlayer(place) && HiddenFromPlayer.IsHidden(place + Vector3.UnitY))
                {
                    Objects.Destroy(visitor.Entity);
                }
                else if (!isDead)
                {
                    SendAway(visitor.Entity);
                }
            }
        }
    }

    private bool IsVisitor(NPCSaver saver) => kinds.Exists(kind => kind.PrefabPath == saver.PrefabPath);

    private bool IsNearPlayer(Vector3 place)
    {
        return Vector3.DistanceSquared(place, Player.Instance!.Transform.Position) < nearPlayer * nearPlayer;
    }

    /// <summary>Who is just biting goes after that.</summary>
    private void SendAway(Entity beast)
    {
        if (beast.Get<Animal>() is not { } animal || animal.CurrentOverrideBehaviour is RunFromSound or AnimalAttackSomeone
            || FindRefuge(beast.Transform.Position) is not { } refuge)
        {
            return;
        }

        RunFromSound? flight = animal.OverrideBehaviour<RunFromSound>(autoStart: false);
        if (flight != null)
        {
            flight.InitializeRetreat(refuge);
            flight.LunchBehaviour();
        }
    }

    /// <summary>The nearest one. Who is still seen there goes on to the next.</summary>
    private Vector3? FindRefuge(Vector3 place)
    {
        const float Arrived = 6f;
        Vector3? nearest = null;
        foreach (Spawner refuge in refuges)
        {
            Vector3 position = refuge.Transform.Position;
            float distance = Vector3.Distance(position, place);
            if (distance > Arrived && !IsNearPlayer(position)
                && (nearest is not { } other || distance < Vector3.Distance(other, place)))
            {
                nearest = position;
            }
        }

        return nearest;
    }
}
