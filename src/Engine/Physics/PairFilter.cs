using System.Collections.Generic;
using Jitter2.Collision;

namespace Emberwold.Engine;

/// <summary>Which colliders may meet at all: by the table of layers and by the pairs that ignore each other.</summary>
internal sealed class PairFilter : IBroadPhaseFilter
{
    private readonly HashSet<(int, int)> _ignored = new();

    public bool Filter(IDynamicTreeProxy proxyA, IDynamicTreeProxy proxyB)
    {
        Collider a = Collider.Of(proxyA);
        Collider b = Collider.Of(proxyB);
        return !a.IsTrigger && !b.IsTrigger && MayMeet(a, b);
    }

    public bool MayMeet(Collider a, Collider b)
    {
        return Layers.Collide(a.Layer, b.Layer) && (a.IgnoredPairs == 0 || b.IgnoredPairs == 0 || !_ignored.Contains(Key(a, b)));
    }

    public bool SetIgnored(Collider a, Collider b, bool ignored)
    {
        if (!(ignored ? _ignored.Add(Key(a, b)) : _ignored.Remove(Key(a, b))))
        {
            return false;
        }

        a.IgnoredPairs += ignored ? 1 : -1;
        b.IgnoredPairs += ignored ? 1 : -1;
        return true;
    }

    private static (int Low, int High) Key(Collider a, Collider b)
    {
        return a.InstanceId < b.InstanceId ? (a.InstanceId, b.InstanceId) : (b.InstanceId, a.InstanceId);
    }
}
