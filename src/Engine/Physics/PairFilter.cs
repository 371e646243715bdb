using System.Collections.Generic;
using System.Linq;
using Jitter2.Collision;

namespace Emberwold.Engine;

/// <summary>Which colliders may meet at all: by the table of layers and by the pairs that ignore each other.</summary>
internal sealed class PairFilter : IBroadPhaseFilter
{
    private readonly Dictionary<(int, int), (Collider A, Collider B)> _ignored = new();

    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        return MayMeet(Collider.Of(proxyA), Collider.Of(proxyB));
    }

    /// <summary>
    /// Which pairs the simulation lists at all, since it goes through its list at each step: a large volume over a land would be
    /// in tens of thousands. At least one side needs a body. Limbs of one creature pass through each other; a heap of them would
    /// never come to rest.
    /// </summary>
    public static bool MayEverMeet(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        Collider a = Collider.Of(proxyA);
        Collider b = Collider.Of(proxyB);
        return !ReferenceEquals(a.Body, b.Body)
            && !a.IsTrigger
            && !b.IsTrigger
            && (a.Body?.Creature is not { } creature || !ReferenceEquals(creature, b.Body?.Creature));
    }

    public bool MayMeet(Collider a, Collider b)
    {
        return Layers.Collide(a.Layer, b.Layer) && (a.IgnoredPairs == 0 || b.IgnoredPairs == 0 || !_ignored.ContainsKey(Key(a, b)));
    }

    public bool SetIgnored(Collider a, Collider b, bool ignored)
    {
        if (!(ignored ? _ignored.TryAdd(Key(a, b), (a, b)) : _ignored.Remove(Key(a, b))))
        {
            return false;
        }

        a.IgnoredPairs += ignored ? 1 : -1;
        b.IgnoredPairs += ignored ? 1 : -1;
        return true;
    }

    /// <summary>Ends all pairs of a collider that is being destroyed.</summary>
    public void Forget(Collider collider)
    {
        foreach ((Collider a, Collider b) in _ignored.Values.ToArray())
        {
            if (ReferenceEquals(a, collider) || ReferenceEquals(b, collider))
            {
                SetIgnored(a, b, false);
            }
        }
    }

    private static (int Low, int High) Key(Collider a, Collider b)
    {
        return a.InstanceId < b.InstanceId ? (a.InstanceId, b.InstanceId) : (b.InstanceId, a.InstanceId);
    }
}
