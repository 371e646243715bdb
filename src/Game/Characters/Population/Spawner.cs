using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Brings packs of creatures and people into a level: once when the level wakes, each time it does, unless it is
/// <see cref="Manual"/>; and again and again near the player if it lies below a <see cref="Population.PopulationSystem"/>, where
/// it should be manual, or packs pile up with every visit. Conditions on its object count.
/// </summary>
public sealed class Spawner : Component
{
    private static readonly List<Spawner> s_waking = new();

    [Authored] private int priority;
    [Authored] private bool manual;
    [Authored] private List<SpawnerSet> sets = new();

    /// <summary>Once that many of the latest pack live, no other comes.</summary>
    [Authored] private int maxCount = 5;
    [Authored] private float spawnChance = 1f;

    /// <summary>The latest pack.</summary>
    private readonly List<Entity> instances = new();

    /// <summary>The higher, the earlier.</summary>
    public int Priority => priority;

    public bool Manual => manual;

    /// <summary>The templates of all who may come.</summary>
    internal IEnumerable<Entity> Members =>
        from set in sets from member in set.ObjectsToSpawn where member.ObjectToSpawn != null select member.ObjectToSpawn;

    public bool IsSatisfied => ConditionChecker.IsSatisfied(Entity, null);

    /// <summary>Uses all of the level that aren't manual.</summary>
    public static void UseAll()
    {
        s_waking.Clear();
        s_waking.AddRange(Objects.FindAll<Spawner>());
        SortByPriority(s_waking);
        foreach (Spawner spawner in s_waking)
        {
            if (!spawner.manual)
            {
                spawner.Use(false);
            }
        }
    }

    public static void SortByPriority(List<Spawner> spawners)
    {
        spawners.Sort(static (one, other) => other.priority.CompareTo(one.priority));
    }

    /// <summary>A pack may come in the next frame.</summary>
    public void Use(bool isUnderPopulationControl) => StartRoutine(TryToCreatePack(isUnderPopulationControl));

    /// <summary>A pack comes, whatever chance, number and conditions say.</summary>
    public void SpawnImmediately() => CreatePack(false);

    public void CreatePack(bool isUnderPopulationControl)
    {
        if (sets.Count == 0)
        {
            return;
        }

        foreach (SpawnObject member in sets[Chance.Below(sets.Count)].ObjectsToSpawn)
        {
            if (member.ObjectToSpawn != null)
            {
                instances.Add(Create(member, isUnderPopulationControl));
            }
        }
    }

    /// <summary>Switches the latest pack on and leaves it to itself.</summary>
    public void Enable()
    {
        if (manual || !IsSatisfied)
        {
            return;
        }

        foreach (Entity instance in instances)
        {
            if (instance != null)
            {
                instance.SetActive(true);
                instance.Get<NPCSaver>().IfExists()?.StartAI();
            }
        }

        instances.Clear();
    }

    /// <summary>Removes the latest pack.</summary>
    public void Clear()
    {
        instances.ForEach(static instance => Objects.Destroy(instance));
        instances.Clear();
    }

    private IEnumerator<Wait> TryToCreatePack(bool isUnderPopulationControl)
    {
        instances.RemoveAll(static instance => instance == null);
        if (instances.Count(IDamagable.IsLiving) >= maxCount)
        {
            yield break;
        }

        yield return Wait.NextFrame;
        instances.Clear();
        if (Chance.Share <= spawnChance && IsSatisfied)
        {
            CreatePack(isUnderPopulationControl);
        }
    }

    private Entity Create(SpawnObject member, bool isUnderPopulationControl)
    {
        Vector3 place = Transform.Position + Chance.InSphere;
        Entity copy = member.ObjectToSpawn!.Copy(place, Transform.Rotation);
        Objects.DestroyNow(copy.Get<SpawnerTemplate>());
        copy.SetActive(true);

        // The point may lie in the air or in the ground.
        copy.Get<NavigationAgent>().IfExists()?.Warp(place);
        if (copy.TryGet(out HealthScript? person))
        {
            person.Tie(null, member.Variable);
        }
        else if (member.Variable.IsSet && copy.TryGet(out AnimalHealth? health))
        {
            health.VariableToBeSet = member.Variable.Clone();
        }

        copy.Get<NPCSaver>().IfExists()?.StartAI();
        if (isUnderPopulationControl)
        {
            if (copy.TryGet(out PopulationNPCHandler? handler))
            {
                handler.MarkAsUnderPopulationControl();
            }
            else
            {
                Log.Error($"'{member.ObjectToSpawn.Name}' can't be under population control: it has no handler.", this);
            }
        }

        return copy;
    }
}
