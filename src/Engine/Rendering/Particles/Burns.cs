using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Where soot lies on the ground. No grass stands there until that has faded.</summary>
internal sealed class Burns
{
    /// <summary>The rim of the soot is ragged, with tufts between its rays.</summary>
    private const float Bare = 0.62f;

    private readonly List<(Vector2 Middle, float Radius, double End)> _all = new();

    /// <summary>Grows whenever one has come or gone.</summary>
    public int Age { get; private set; }

    public void Add(Vector3 middle, float radius, double end)
    {
        _all.Add((new Vector2(middle.X, middle.Z), radius * Bare, end));
        Age++;
    }

    public void Clear()
    {
        Age += _all.Count > 0 ? 1 : 0;
        _all.Clear();
    }

    public void Forget(double now)
    {
        for (int i = _all.Count - 1; i >= 0; i--)
        {
            if (_all[i].End < now)
            {
                _all.RemoveAt(i);
                Age++;
            }
        }
    }

    /// <summary>A number that is another one when others touch the place; 0 for none.</summary>
    public int Describe(Vector2 place, float reach)
    {
        var touching = default(HashCode);
        bool isTouched = false;
        foreach ((Vector2 middle, float radius, double end) in _all)
        {
            if (Vector2.Distance(middle, place) < radius + reach)
            {
                isTouched = true;
                touching.Add((middle, end));
            }
        }

        return isTouched ? touching.ToHashCode() : 0;
    }

    public bool Cover(float x, float z)
    {
        foreach ((Vector2 middle, float radius, _) in _all)
        {
            if (Vector2.DistanceSquared(middle, new Vector2(x, z)) < radius * radius)
            {
                return true;
            }
        }

        return false;
    }
}
