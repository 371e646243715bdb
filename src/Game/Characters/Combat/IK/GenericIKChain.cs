using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Bends a chain of bones towards something: a tail, a hose, a cable. Each bone lies along its forward axis.</summary>
public sealed class GenericIKChain : Component
{
    private const int Passes = 5;
    private const float Softness = 0.3f;

    public Transform? target;

    /// <summary>The first one stays where it is.</summary>
    [Authored] private List<GenerikIKNode> nodes = new();

    /// <summary>Where the bones begin, and where the last one ends. They keep their places from frame to frame.</summary>
    private readonly List<Transform> dummies = new();

    protected override void OnStarted()
    {
        dummies.Clear();
        nodes.ForEach(node => AddDummy(node.bone));
        if (nodes.Count > 0)
        {
            AddDummy(nodes[^1].IKPosition);
        }
    }

    protected override void OnLate()
    {
        if (target == null || dummies.Count == 0)
        {
            return;
        }

        for (int i = 0; i < Passes; i++)
        {
            Relax(target.Position);
        }

        for (int i = 0; i < nodes.Count; i++)
        {
            Vector3 way = dummies[i + 1].Position - dummies[i].Position;
            nodes[i].bone.Rotation = Angles.Arc(Vector3.UnitZ, Vector3.Normalize(way));
        }
    }

    private void AddDummy(Transform parent) => dummies.Add(new Entity("Dummy", parent.Entity).Transform);

    /// <summary>Neighbours share what lies between them and their distance.</summary>
    private void Relax(Vector3 end)
    {
        dummies[^1].Position = end;
        for (int i = dummies.Count - 1; i > 0; i--)
        {
            Vector3 way = dummies[i].Position - dummies[i - 1].Position;
            Vector3 missing = (way - (Vector3.Normalize(way) * nodes[i - 1].MainVectorLength)) * (0.5f * Softness);
            dummies[i - 1].Position += missing;
            dummies[i].Position -= missing;
        }

        dummies[^1].Position = end;
        dummies[0].LocalPosition = Vector3.Zero;
    }
}
