using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A volume round a sector, with which that goes when the player has left it.</summary>
public sealed class DiagonalController : Component
{
    private const float Height = 400f;
    private const float TimeBetweenChecks = 2f;

    private BoxCollider? box;

    protected override void OnStarted()
    {
        SectorData data = TerrainManager.Instance!.SectorData;
        float size = data.size + (2 * data.distance) + 20;
        box = Entity.Get<BoxCollider>()!;
        box.Center = new Vector3(data.size / 2f, 0f, data.size / 2f);
        box.Size = new Vector3(size, Height, size);
        StartRoutine(Check());
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (TerrainManager.IsPlayer(other))
        {
            Leave();
        }
    }

    /// <summary>Checks the distance as well, because a player who is set far away may never have been in the volume.</summary>
    private IEnumerator<Wait> Check()
    {
        while (true)
        {
            yield return Wait.Seconds(TimeBetweenChecks);
            if (Player.Instance.IfExists() is { } player
                && Vector3.Distance(player.Transform.Position, Transform.Position + box!.Center) > box.Size.X / MathF.Sqrt(2f))
            {
                Leave();
            }
        }
    }

    private void Leave() => TerrainManager.Instance.IfExists()?.RemoveTerrain(Entity.Parent!);
}
