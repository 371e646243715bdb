using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

/// <summary>The trunks or the stones among the plants of a terrain, whose corner is at the entity's place.</summary>
public sealed class PlantCollider : Collider
{
    [Authored] private Terrain? _terrain;

    /// <summary>Stones have a collider of their own, since they are of another matter.</summary>
    [Authored] private bool _ofStones;

    public Terrain? Terrain
    {
        get => _terrain;
        set
        {
            _terrain = value;
            Remake();
        }
    }

    /// <summary>Upright rods by their middle, with the measures of the plant. They reach into the ground, which may be a slope.</summary>
    internal IEnumerable<(Vector3 Center, float Radius, float Height)> FindTrunks()
    {
        if (_terrain == null)
        {
            yield break;
        }

        for (int i = 0; i < _terrain!.Plants.Length; i++)
        {
            Plant plant = _terrain.Plants[i];
            PlantKind kind = _terrain.PlantKinds[plant.Kind];
            if (kind.trunkRadius > 0f && kind.isStone == _ofStones)
            {
                float radius = kind.trunkRadius * plant.Size;
                float height = kind.trunkHeight * plant.Size;
                yield return (plant.Position + new Vector3(0f, (height - radius) * 0.5f, 0f), radius, height + radius);
            }
        }
    }

    /// <summary>Boxes round all that one rather walks round.</summary>
    internal IEnumerable<NavigationBox> FindThickets(ushort zone)
    {
        if (_terrain == null || _ofStones)
        {
            yield break;
        }

        Matrix4x4 toWorld = Transform.LocalToWorld;
        for (int i = 0; i < _terrain!.Plants.Length; i++)
        {
            Plant plant = _terrain.Plants[i];
            float width = _terrain.PlantKinds[plant.Kind].thicketRadius * plant.Size * 2f;
            if (width > 0f)
            {
                yield return NavigationBox.From(toWorld, plant.Position, new Vector3(width, 2f, width), zone);
            }
        }
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        foreach ((Vector3 center, float radius, float height) in FindTrunks())
        {
            shapes.Add(new PartShape(this, new CylinderShape(height, radius), center, Quaternion.Identity));
        }
    }
}
