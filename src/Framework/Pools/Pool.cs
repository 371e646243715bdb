using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps inactive copies of templates, so that what is thrown often isn't made anew each time. Idle copies lie below the pool,
/// where a scene change doesn't reach them; those in use belong to the level.
/// </summary>
public sealed class Pool : Singleton<Pool>
{
    private const int BatchSize = 10;

    /// <summary>Idle copies by the id of their template.</summary>
    private readonly Dictionary<int, List<Entity>> poolStorage = new();

    /// <summary>Id of each copy ever made, and that of its template.</summary>
    private readonly Dictionary<int, int> instancesOrigins = new();

    public static new Pool Instance => FindOrMake("Pool");

    [StartHook(StartMoment.BeforeFirstScene)]
    public static void CreatePool() => _ = Instance;

    /// <summary>An active copy, which has been enabled where it was last.</summary>
    public Entity Get(Entity template)
    {
        List<Entity> idle = GetPool(template);
        if (idle.Count == 0)
        {
            Reserve(template, BatchSize);
        }

        Entity copy = idle[^1];
        idle.RemoveAt(idle.Count - 1);
        copy.Transform.SetParent(null);
        copy.SetActive(true);
        return copy;
    }

    public Entity Get(Entity template, Vector3 position, Quaternion rotation)
    {
        Entity copy = Get(template);
        copy.Transform.SetPose(position, rotation);
        return copy;
    }

    /// <summary>Makes copies until so many lie ready.</summary>
    public void Reserve(Entity template, int count)
    {
        List<Entity> idle = GetPool(template);
        while (idle.Count < count)
        {
            Entity copy = template.Copy(Entity);
            idle.Add(copy);
            instancesOrigins[copy.InstanceId] = template.InstanceId;
            copy.SetActive(false);
        }
    }

    public void ReturnToPool(Entity obj)
    {
        if (!instancesOrigins.TryGetValue(obj.InstanceId, out int template))
        {
            Log.Error("It's not a pool object");
            return;
        }

        poolStorage[template].Add(obj);
        obj.SetActive(false);
        obj.Transform.SetParent(Transform);
    }

    /// <summary>The idle copies of a template.</summary>
    public List<Entity> GetPool(Entity template)
    {
        if (!poolStorage.TryGetValue(template.InstanceId, out List<Entity>? idle))
        {
            poolStorage[template.InstanceId] = idle = new List<Entity>();
        }

        idle.RemoveAll(static copy => copy == null);
        return idle;
    }
}
