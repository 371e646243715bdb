using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The first belongs to the player's eye. Cameras that look at the same land share it; those elsewhere get another, which costs
/// next to nothing while they stand still. When there are no more, the one that has been idle longest moves.
/// </summary>
internal sealed class Vicinities(Gpu gpu, Drawing drawing)
{
    /// <summary>Cameras no farther apart than this see the same land, in metres.</summary>
    private const float Near = 16f;

    private readonly List<Vicinity> _all = [new(gpu, 0, drawing.Marks.Burns)];
    private int _round;

    /// <summary>Begins a new round of drawing: things may have moved since the last camera drew.</summary>
    public void BeginRound() => _round++;

    /// <summary>Brings the first one up to date for the player's eye.</summary>
    public void Follow(Camera player) => Update(_all[0], player.Transform.Position, drawing.GetSunDirection(player), ShadowMap.NearReach);

    /// <summary>Gives a camera the one whose land it sees, up to date.</summary>
    public Vicinity Choose(Camera camera)
    {
        if (camera == drawing.MainCamera || camera.CullingMask == LayerMask.None)
        {
            return _all[0];
        }

        Vector3 center = camera.IsFlat ? FindGroundAhead(camera) : camera.Transform.Position;
        Vector3 towardsSun = drawing.GetSunDirection(camera);
        float reach = camera.IsFlat ? camera.FlatSize * MathF.Max(camera.Aspect, 1f) * 1.2f : ShadowMap.NearReach;
        Vicinity? found = Find(center, towardsSun, reach);

        // The player's, and what another camera has just used, stay where they are, or both would pull at them.
        if (found is null || (found != _all[0] && found.Round != _round))
        {
            found ??= TakeIdlest();
            Update(found, center, towardsSun, reach);
        }

        return found;
    }

    /// <summary>Something that stands still and throws a shadow has come, gone or changed.</summary>
    public void NoteShadowChange(Vector4 sphere)
    {
        foreach (Vicinity vicinity in _all)
        {
            vicinity.Shadow.NoteChange(sphere);
        }
    }

    /// <summary>A land is no longer shown.</summary>
    public void Forget(TerrainPicture land)
    {
        foreach (Vicinity vicinity in _all)
        {
            vicinity.Forget(land);
        }
    }

    private Vicinity? Find(Vector3 center, Vector3 towardsSun, float reach)
    {
        foreach (Vicinity vicinity in _all)
        {
            bool isSame = Vector3.Distance(vicinity.Center, center) < Near
                && Vector3.Distance(vicinity.TowardsSun, towardsSun) < 0.1f
                && MathF.Abs(vicinity.Reach - reach) < reach * 0.3f;
            if (isSame)
            {
                return vicinity;
            }
        }

        return null;
    }

    private Vicinity TakeIdlest()
    {
        if (_all.Count < Vicinity.Most)
        {
            _all.Add(new Vicinity(gpu, _all.Count, drawing.Marks.Burns));
            return _all[^1];
        }

        Vicinity idlest = _all[1];
        foreach (Vicinity vicinity in _all)
        {
            if (vicinity != _all[0] && vicinity.LastUse < idlest.LastUse)
            {
                idlest = vicinity;
            }
        }

        return idlest;
    }

    private void Update(Vicinity vicinity, Vector3 center, Vector3 towardsSun, float reach)
    {
        int frame = World.Current.Clock.FrameNumber;
        bool wasIdle = frame > vicinity.LastUse + 1;
        (vicinity.Center, vicinity.TowardsSun, vicinity.Reach) = (center, towardsSun, reach);
        (vicinity.Round, vicinity.LastUse) = (_round, frame);
        if (reach <= ShadowMap.NearReach)
        {
            vicinity.Grass.Follow(center, drawing.Terrains);
        }

        if (drawing.HasSunShadows)
        {
            vicinity.Shadow.Update(drawing, center, towardsSun, reach, wasIdle);
        }
    }

    /// <summary>What a camera without perspective looks at: it may hang at any height.</summary>
    private Vector3 FindGroundAhead(Camera camera)
    {
        Vector3 place = camera.Transform.Position;
        Vector3 ahead = camera.Transform.Forward;
        if (ahead.Y > -0.2f || drawing.FindLand(place) is not { } land)
        {
            return place + (ahead * camera.FlatSize);
        }

        Vector3 local = place - land.Corner;
        return place + (ahead * ((local.Y - land.Terrain.GetHeight(local.X, local.Z)) / -ahead.Y));
    }
}
