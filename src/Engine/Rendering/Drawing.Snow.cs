using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <content>What lies on the ground, or burns below it, and the houses into which it doesn't snow.</content>
public sealed partial class Drawing
{
    private readonly List<Shelter> _roofs = new();

    /// <summary>How much snow lies on all that sees the sky, 0 to 1.</summary>
    public float LevelSnow { get; set; }

    /// <summary>How much of the ground is dry and cracked by a fire below it, 0 to 1.</summary>
    public float LevelHeat { get; set; }

    /// <summary>Tells the shaders of the nearest houses; each may have several rooms.</summary>
    private void SetRoofs(ref ViewBlock block, Vector3 eye)
    {
        if (LevelSnow <= 0f)
        {
            return;
        }

        _roofs.Clear();
        for (int i = 0; i < ViewBlock.RoofCount && FindNextRoof(eye) is { } roof; i++)
        {
            _roofs.Add(roof);
            Vector4 place = roof.Roof;
            foreach (Shelter room in Shelters)
            {
                place.W = room.Entity == roof.Entity ? MathF.Max(place.W, room.Heights.Y) : place.W;
            }

            block.RoofPlaces[i] = place;
            block.RoofSizes[i] = roof.RoofSize;
        }
    }

    private Shelter? FindNextRoof(Vector3 eye)
    {
        Shelter? nearest = null;
        float distance = float.MaxValue;
        foreach (Shelter room in Shelters)
        {
            float away = Vector3.DistanceSquared(room.Transform.Position, eye);
            if (away < distance && !HasRoofOf(room) && room.Roof.W > room.Transform.Position.Y + 1f)
            {
                (nearest, distance) = (room, away);
            }
        }

        return nearest;
    }

    private bool HasRoofOf(Shelter room)
    {
        foreach (Shelter known in _roofs)
        {
            if (known.Entity == room.Entity)
            {
                return true;
            }
        }

        return false;
    }
}
