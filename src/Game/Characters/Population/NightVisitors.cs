using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Population;

/// <summary>
/// Has the beasts of the night leave a level when it gets light: all of the kinds that the <see cref="Spawner"/>s below it bring.
/// Each goes back to one of these, and is gone as soon as the player doesn't see it. Their dead lie until noon.
/// </summary>
public sealed class NightVisitors : Component
{
    /// <summary>The hours between which they are about.</summary>
    [Authored] private float from = 19.5f;
    [Authored] private float to = 5f;

    /// <summary>Nobody vanishes, or has his refuge, nearer to the player than this.</summary>
    [Authored] private float nearPlayer = 28f;

    private readonly List<Spawner> refuges = new();
    private readonly HashSet<NPCSaver> kinds = new();
    private readonly List<NPCSaver> visitors = new();

    protected override void OnStarted()
    {
        Entity.GetAllInChildren(refuges, includeInactive: true);
        foreach (Entity member in refuges.SelectMany(static refuge => refuge.Members))
        {
            if (member.TryGet(out NPCSaver? kind))
            {
                kinds.Add(kind);
            }
        }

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

    private bool IsVisitor(NPCSaver saver) => kinds.Any(saver.IsOf);

    private bool IsNearPlayer(Vector3 place)
    {
        return Vector3.DistanceSquared(place, Player.Instance!.Transform.Position) < nearPlayer * nearPlayer;
    }

    /// <summary>Sends a beast to its den. One that is just attacking is asked again later.</summary>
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
