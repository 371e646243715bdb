using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>
/// On the collider of whatever can be hit: shows one of its effects at each hit. Effects that are over wait in a pool, which all
/// managers share, until one of their kind is needed again.
/// </summary>
public sealed class SFXHitManager : Component
{
    private static readonly Dictionary<Entity, List<TemporarySFX>> poolDictionary = new();

    [Authored] private GameEvent<CastHit> onHit = new();

    /// <summary>Chance takes one; an empty place shows nothing.</summary>
    [Authored] private List<Entity?> prefabs = new();

    /// <summary>
    /// The effect that stands for what the thing is made of. It says how blows sound there and whether arrows stick.
    /// </summary>
    public Entity? Matter => prefabs.Count == 0 ? null : prefabs[0];

    /// <summary>Takes back an effect to show it again later. One that no manager has made is destroyed.</summary>
    public static void ReturnToPool(TemporarySFX effect)
    {
        if (effect.Prefab == null)
        {
            Objects.Destroy(effect.Entity);
            return;
        }

        List<TemporarySFX> pool = GetPool(effect.Prefab);
        if (!pool.Contains(effect))
        {
            pool.Add(effect);
        }

        effect.Entity.SetActive(false);
    }

    /// <summary>Destroys all that wait.</summary>
    public static void ClearPool()
    {
        foreach (List<TemporarySFX> pool in poolDictionary.Values)
        {
            foreach (TemporarySFX effect in pool)
            {
                if (effect != null)
                {
                    Objects.Destroy(effect.Entity);
                }
            }
        }

        poolDictionary.Clear();
    }

    public void OnHit(CastHit hit)
    {
        onHit.Raise(hit);
        GetRandom(hit);
    }

    public TemporarySFX? GetRandom(CastHit hit)
    {
        Entity? prefab = prefabs.Count == 0 ? null : prefabs[Chance.Effects.Below(prefabs.Count)];
        if (prefab == null)
        {
            return null;
        }

        TemporarySFX effect = TakeFromPool(prefab).IfExists() ?? prefab.Copy().Get<TemporarySFX>()!;
        effect.Entity.SetActive(true);
        effect.Initialize(this, hit, prefab);
        return effect;
    }

    /// <summary>Takes an effect that can be shown again. Some of those kept have gone with the thing that they hung on.</summary>
    private static TemporarySFX? TakeFromPool(Entity prefab)
    {
        List<TemporarySFX> pool = GetPool(prefab);
        while (pool.Count > 0)
        {
            TemporarySFX last = pool[^1];
            pool.RemoveAt(pool.Count - 1);
            if (last != null)
            {
                return last;
            }
        }

        return null;
    }

    private static List<TemporarySFX> GetPool(Entity prefab)
    {
        if (!poolDictionary.TryGetValue(prefab, out List<TemporarySFX>? pool))
        {
            poolDictionary[prefab] = pool = new List<TemporarySFX>();
        }

        return pool;
    }
}
