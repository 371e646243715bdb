using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Wide land that is never shown as a whole: its sectors come as the player nears them and go behind him. Only the ground to
/// stand on is there from the beginning, everywhere, so that nobody falls out of the world where no player is.
/// </summary>
/// <remarks>
/// A sector is a template with the land, its plants and its ways, and what stands there without ever changing. Whatever is
/// remembered in saves belongs to the level.
/// </remarks>
[RunOrder(-500)]
public sealed class TerrainManager : Component
{
    /// <summary>While levels change, the player is kept far above them.</summary>
    private const float Highest = 400f;

    [Authored] private WorldData worldData = new();
    [Authored] private SectorData sectorData = new();

    /// <summary>The sector with which the level begins.</summary>
    [Authored] private int startIndex;

    /// <summary>Row by row, each at its own place in the world.</summary>
    [Authored] private Entity?[] terrains = [];

    /// <summary>The borders that each sector gets.</summary>
    [Authored] private Entity? DirectionController;

    /// <summary>A player for levels that have none.</summary>
    [Authored] private Entity? FPS;

    private readonly List<Entity> sectors = new();

    /// <summary>Those of new sectors, which have yet to look whether the player is beyond them: one does in each frame.</summary>
    private readonly Queue<DirectionController> newBorders = new();
    private readonly LooseThings looseThings;
    private Entity?[,] terrainMatrix = new Entity?[0, 0];

    public TerrainManager()
    {
        looseThings = new LooseThings(this);
    }

    public static TerrainManager? Instance { get; private set; }

    public SectorData SectorData => sectorData;

    /// <summary>The sectors that are there or being made.</summary>
    public IReadOnlyList<Entity> Sectors => sectors;

    /// <summary>Whether a collider is the player's. People have a body of the same kind.</summary>
    public static bool IsPlayer(Collider collider) => collider is CharacterBody && collider.Entity.Get<Player>() is not null;

    public Entity? FindSector(Vector3 place)
    {
        foreach (Entity sector in sectors)
        {
            Vector3 within = place - sector.Transform.Position;
            if (within.X >= 0f && within.Z >= 0f && within.X < sectorData.size && within.Z < sectorData.size)
            {
                return sector;
            }
        }

        return null;
    }

    /// <summary>Whether all that stands in the sector of a place has been made.</summary>
    public bool IsComplete(Vector3 place) => FindSector(place).IfExists()?.Get<TerrainControllerData>() is { IsComplete: true };

    /// <summary>Brings the neighbour of a sector; none at the end of the land.</summary>
    public Entity? AddNewTerrain(Entity sector, DirectionEnter side)
    {
        if (terrains.Length == 0)
        {
            Log.Error("Terrains collections is empty!", this);
            return null;
        }

        int index = sector.Get<TerrainControllerData>()!.GetIndex();
        for (int column = 0; column < worldData.width; column++)
        {
            for (int row = 0; row < worldData.height; row++)
            {
                Entity? template = terrainMatrix[column, row];
                if (template != null && template.Get<TerrainControllerData>()!.GetIndex() == index)
                {
                    return side switch
                    {
                        DirectionEnter.LeftSmall => AddTerrain(column - 1, row),
                        DirectionEnter.RightSmall => AddTerrain(column + 1, row),
                        DirectionEnter.ForwardSmall => AddTerrain(column, row - 1),
                        DirectionEnter.BackSmall => AddTerrain(column, row + 1),
                        _ => null,
                    };
                }
            }
        }

        return null;
    }

    /// <summary>A sector is taken away bit by bit.</summary>
    public void RemoveTerrain(Entity sector)
    {
        if (sectors.Remove(sector))
        {
            looseThings.Update(isLandGoing: true);
            Entity.World.GetSystem<Arrivals>().Add(() => TakeAway(sector));
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        foreach (Entity? template in terrains)
        {
            if (template != null)
            {
                LayGround(template);
            }
        }
    }

    protected override void OnStarted()
    {
        if (terrains.Length == 0)
        {
            Log.Error("Terrain collection is empty!", this);
            return;
        }

        if (startIndex >= terrains.Length)
        {
            Log.Error("Terrain index is out of range!", this);
            return;
        }

        if (DirectionController == null)
        {
            Log.Error("DirectionController is not assigned", this);
        }
        else
        {
            DirectionController.Get<DirectionController>()!.Reposition();
        }

        InitMatrix();
        InitTerraint();
    }

    protected override void OnStep() => looseThings.Update();

    private static void LayGround(Entity template)
    {
        Entity ground = template.GetInChildren<TerrainCollider>(includeInactive: true)!.Entity;
        Vector3 place = template.Transform.Position + ground.Transform.LocalPosition;
        ground.Copy(place, Quaternion.Identity).SetActive(true);

        // The rest comes one by one when a sector does.
        for (int i = 0; i < template.Transform.ChildCount; i++)
        {
            Entity child = template.Transform.GetChild(i).Entity;
            child.SetActive(child.Get<DiagonalController>() is not null);
        }

        World.Current.GetSystem<Drawing>().WarmUp(template);
    }

    private static IEnumerator BringThings(Entity sector)
    {
        for (int i = 0; sector != null && i < sector.Transform.ChildCount; i++)
        {
            Entity child = sector.Transform.GetChild(i).Entity;
            if (!child.IsSelfActive && child.Get<TerrainCollider>() is null)
            {
                child.SetActive(true);
                yield return null;
            }
        }

        if (sector != null)
        {
            sector.Get<TerrainControllerData>()!.IsComplete = true;
        }
    }

    private static IEnumerator TakeAway(Entity sector)
    {
        for (int i = 0; sector != null && i < sector.Transform.ChildCount; i++)
        {
            sector.Transform.GetChild(i).Entity.SetActive(false);
            yield return null;
        }

        if (sector != null)
        {
            Objects.Destroy(sector);
        }
    }

    private void InitMatrix()
    {
        terrainMatrix = new Entity?[worldData.width, worldData.height];
        for (int i = 0; i < terrains.Length && i < worldData.width * worldData.height; i++)
        {
            terrainMatrix[i % worldData.width, i / worldData.width] = terrains[i];
        }
    }

    private void InitTerraint()
    {
        Entity? template = terrains[startIndex];
        if (template == null)
        {
            Log.Error("Source terrain data is null!", this);
            return;
        }

        Entity sector = Show(template);
        if (FPS != null)
        {
            Vector3 corner = sector.Transform.LocalPosition;
            FPS.Copy(corner with { Y = FPS.Transform.LocalPosition.Y }, FPS.Transform.LocalRotation);
        }

        StartRoutine(CheckFPSPosition());
    }

    private Entity? AddTerrain(int column, int row)
    {
        Entity? template = column >= 0 && row >= 0 && column < worldData.width && row < worldData.height
            ? terrainMatrix[column, row] : null;
        return template == null ? null : Show(template);
    }

    private Entity Show(Entity template)
    {
        Entity sector = template.Copy();
        sectors.Add(sector);
        Entity.World.GetSystem<Arrivals>().Add(() => BringThings(sector));
        if (DirectionController != null)
        {
            DirectionController borders = DirectionController.Copy(sector).Get<DirectionController>()!;
            borders.Transform.LocalPosition = Vector3.Zero;
            borders.FindNeighbor();
            newBorders.Enqueue(borders);
        }

        return sector;
    }

    /// <summary>
    /// The player may arrive anywhere, by a way into the level, a saved game or a leap. He waits for the land there, as behind a
    /// dark screen.
    /// </summary>
    private IEnumerator<Wait> CheckFPSPosition()
    {
        while (true)
        {
            if (Player.Instance.IfExists() is { } player && player.Transform.Position is { Y: < Highest } place)
            {
                Entity? missing = FindSector(place) == null ? FindTemplate(place) : null;
                if (missing != null)
                {
                    Show(missing);
                }

                do
                {
                    LookFrom(player.Transform);
                }
                while (missing != null && newBorders.Count > 0);

                if (missing != null)
                {
                    Entity.World.GetSystem<Arrivals>().Finish();
                }
            }

            yield return Wait.NextFrame;
        }
    }

    private void LookFrom(Transform player)
    {
        if (newBorders.TryDequeue(out DirectionController? borders) && borders != null)
        {
            borders.LookFor(player);
        }
    }

    private Entity? FindTemplate(Vector3 place) => Array.Find(terrains, template => template != null
        && place.X >= template.Transform.Position.X && place.X < template.Transform.Position.X + sectorData.size
        && place.Z >= template.Transform.Position.Z && place.Z < template.Transform.Position.Z + sectorData.size);
}
