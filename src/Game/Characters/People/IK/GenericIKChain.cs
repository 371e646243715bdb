using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Bends a chain of bones towards something: a tail, a hose, a cable. Each bone lies along its forward axis. For makers of
/// levels: see BodyYard.
/// </summary>
public sealed class GenericIKChain : Component
{
    private const int Passes = 5;
    private const float Softness = 0.3f;

    public Transform? target;

    /// <summary>The first one stays where it is.</summary>
    [Authored] private List<GenerikIKNode> nodes = new();

    /// <summary>Where the bones begin, and where the last one ends.</summary>
    private Vector3[] dummies = [];

    protected override void OnStarted() => dummies = new Vector3[nodes.Count + 1];

    protected override void OnLate()
    {
        if (target == null || nodes.Count == 0)
        {
            return;
        }

        for (int i = 0; i < nodes.Count; i++)
        {
            dummies[i] = nodes[i].bone.Position;
        }

        dummies[^1] = nodes[^1].IKPosition.Position;
        for (int i = 0; i < Passes; i++)
        {
            Relax(target.Position);
        }

        for (int i = 0; i < nodes.Count; i++)
        {
            nodes[i].bone.Rotation = Angles.Arc(Vector3.UnitZ, Vector3.Normalize(dummies[i + 1] - dummies[i]));
        }
    }

    /// <summary>Neighbours share what lies between them and their distance.</summary>
    private void Relax(Vector3 end)
    {
        Vector3 start = dummies[0];
        dummies[^1] = end;
        for (int i = dummies.Length - 1; i > 0; i--)
        {
            Vector3 way = dummies[i] - dummies[i - 1];
            Vector3 missing = (way - (Vector3.Normalize(way) * nodes[i - 1].MainVectorLength)) * (0.5f * Softness);
            dummies[i - 1] += missing;
            dummies[i] -= missing;
        }

        (dummies[0], dummies[^1]) = (start, end);
    }
}
