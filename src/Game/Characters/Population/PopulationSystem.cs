using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Population;

/// <summary>
/// Keeps some life round the player: the <see cref="Spawner"/>s below it bring packs where he is, and who is left far behind
/// goes.
/// </summary>
public sealed class PopulationSystem : Singleton<PopulationSystem>
{
    /// <summary>
    /// Once that many live, no more come. This is checked before each round of spawning, so one round may go beyond it.
    /// </summary>
    [Authored] private int maxCount = 10;

    /// <summary>Seconds between two rounds.</summary>
    [Authored] private float delay = 10f;

    /// <summary>Metres from the player. From there on spawners rest, and who is under control goes.</summary>
    [Authored] private float minDistanceToRemove = 50f;

    private readonly List<Spawner> spawners = new();
    private readonly List<PopulationNPCHandler> handlers = new();

    public void Register(PopulationNPCHandler handler)
    {
        if (!handlers.Contains(handler))
        {
            handlers.Add(handler);
        }
    }

    public void StartUpdating()
    {
        StartRoutine(Spawn());
        StartRoutine(Remove());
    }

    protected override void OnStarted() => StartRoutine(Begin());

    private IEnumerator<Wait> Begin()
    {
        while (SceneLoadManager.Instance.LevelLoading || Player.Instance == null)
        {
            yield return Wait.NextFrame;
        }

        spawners.Clear();
        Entity.GetAllInChildren(spawners, includeInactive: true);
        Spawner.SortByPriority(spawners);
        StartUpdating();
    }

    private IEnumerator<Wait> Spawn()
    {
        while (true)
        {
            yield return Wait.Seconds(delay);
            if (CountLiving() >= maxCount)
            {
                continue;
            }

            foreach (Spawner spawner in spawners)
            {
                if (spawner != null && spawner.Entity.IsActive && IsNearPlayer(spawner) && spawner.IsSatisfied)
                {
                    spawner.Use(true);
                }

                yield return Wait.NextFrame;
            }
        }
    }

    private IEnumerator<Wait> Remove()
    {
        var leftBehind = new List<PopulationNPCHandler>();
        while (true)
        {
            handlers.RemoveAll(static handler => handler == null);
            for (int i = 0; i < handlers.Count; i++)
            {
                if (handlers[i] != null && handlers[i].IsLive)
                {
                    if (!IsNearPlayer(handlers[i]))
                    {
                        leftBehind.Add(handlers[i]);
                    }

                    yield return Wait.NextFrame;
                }
            }

            foreach (PopulationNPCHandler handler in leftBehind)
            {
                if (handler != null)
                {
                    Objects.Destroy(handler.Entity);
                    yield return Wait.Seconds(0.5f);
                }
            }

            leftBehind.Clear();
            yield return Wait.Seconds(0.5f);
        }
    }

    /// <summary>Counts the living only: another pack may come while a dead one still lies there.</summary>
    private int CountLiving() => handlers.Count(static handler => handler != null && IDamagable.IsLiving(handler.Entity));

    private bool IsNearPlayer(Component component)
    {
        Player? player = Player.Instance;
        return player == null || Vector3.DistanceSquared(player.Transform.Position, component.Transform.Position)
            < minDistanceToRemove * minDistanceToRemove;
    }
}
