using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The borders of one sector that is there. Whoever leaves an inner one outwards finds the next sector on that side.
/// </summary>
public sealed class DirectionController : Component
{
    private const float Height = 400f;

    [Authored] private Entity? left;
    [Authored] private Entity? rigt;
    [Authored] private Entity? forward;
    [Authored] private Entity? back;
    [Authored] private Entity? leftSmall;
    [Authored] private Entity? rightSmall;
    [Authored] private Entity? forwardSmall;
    [Authored] private Entity? backSmall;

    /// <summary>In the order of the inner borders.</summary>
    private readonly Entity?[] neighbours = new Entity?[4];

    private static SectorData Measures => TerrainManager.Instance!.SectorData;

    /// <summary>Sizes and places the borders as the level's measures say.</summary>
    public void Reposition()
    {
        Entity?[] borders = [left, rigt, forward, back, leftSmall, rightSmall, forwardSmall, backSmall];
        if (Array.Exists(borders, border => border == null))
        {
            Log.Error("Direction border is not assigned!", this);
            return;
        }

        ReadOnlySpan<string> errors =
        [
            "leftCollider is null!", "rigtCollider Collider is null!", "forwardCollider is null!", "backCollider is null!",
            "leftSmallCollider is null!", "rigtSmalCollider is null!", "forwardSmallCollider is null!",
            "backSmallCollider is null!",
        ];
        float size = Measures.size, length = size + (2 * Measures.distance) + 50;
        for (int i = 0; i < borders.Length; i++)
        {
            if (borders[i]!.Get<BoxCollider>() is not { } box)
            {
                Log.Error(errors[i], this);
                continue;
            }

            bool isInner = i >= (int)DirectionEnter.LeftSmall, isAlongX = i % 4 < 2;
            float inset = Measures.distance + (isInner ? Measures.disableDistance : 0), thickness = isInner ? 30f : 20f;
            float place = i % 2 == 0 ? inset : size - inset;
            box.Size = isAlongX ? new Vector3(length, Height, thickness) : new Vector3(thickness, Height, length);
            borders[i]!.Transform.LocalPosition =
                isAlongX ? new Vector3(size / 2f, 0f, place) : new Vector3(place, 0f, size / 2f);
        }
    }

    /// <summary>Notes which neighbours are there already.</summary>
    public void FindNeighbor()
    {
        for (DirectionEnter side = DirectionEnter.LeftSmall; side <= DirectionEnter.BackSmall; side++)
        {
            neighbours[side - DirectionEnter.LeftSmall] = GetNeighbor(side);
        }
    }

    /// <summary>The sector on that side, if it is there or on its way.</summary>
    public Entity? GetNeighbor(DirectionEnter side)
    {
        float size = Measures.size;
        Vector3 middle = Transform.Position + new Vector3(size / 2f, 0f, size / 2f);
        return TerrainManager.Instance!.FindSector(middle + side switch
        {
            DirectionEnter.LeftSmall => new Vector3(0f, 0f, -size),
            DirectionEnter.RightSmall => new Vector3(0f, 0f, size),
            DirectionEnter.ForwardSmall => new Vector3(-size, 0f, 0f),
            _ => new Vector3(size, 0f, 0f),
        });
    }

    /// <summary>Called when the player enters a border. Nothing happens before he has passed it.</summary>
    public void OnEnter(DirectionEnter side, Transform player)
    {
    }

    public void OnExit(DirectionEnter side, Transform player)
    {
        if (side < DirectionEnter.LeftSmall || !IsBeyond(side, player.Position))
        {
            return;
        }

        ref Entity? neighbour = ref neighbours[side - DirectionEnter.LeftSmall];
        if (neighbour == null)
        {
            neighbour = GetNeighbor(side);
            neighbour = neighbour != null ? neighbour : TerrainManager.Instance!.AddNewTerrain(Entity.Parent!, side);
        }
    }

    /// <summary>
    /// For a sector that comes while the player is already beyond one of its borders, as where he crosses a corner: he would
    /// never leave that.
    /// </summary>
    internal void LookFor(Transform player)
    {
        float reach = (Measures.size / 2f) + Measures.distance + 25f;
        for (DirectionEnter side = DirectionEnter.LeftSmall; side <= DirectionEnter.BackSmall; side++)
        {
            Vector3 away = player.Position - GetBorder(side).Position;
            if (MathF.Abs(side <= DirectionEnter.RightSmall ? away.X : away.Z) < reach)
            {
                OnExit(side, player);
            }
        }
    }

    private bool IsBeyond(DirectionEnter side, Vector3 place)
    {
        Vector3 border = GetBorder(side).Position;
        return side switch
        {
            DirectionEnter.LeftSmall => place.Z <= border.Z,
            DirectionEnter.RightSmall => place.Z >= border.Z,
            DirectionEnter.ForwardSmall => place.X <= border.X,
            _ => place.X >= border.X,
        };
    }

    private Transform GetBorder(DirectionEnter side) => (side switch
    {
        DirectionEnter.LeftSmall => leftSmall,
        DirectionEnter.RightSmall => rightSmall,
        DirectionEnter.ForwardSmall => forwardSmall,
        _ => backSmall,
    })!.Transform;
}
