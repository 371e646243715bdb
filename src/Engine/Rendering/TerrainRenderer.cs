using System;
using System.Collections;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows a terrain with its plants and the land round it. The entity stands at the corner with the lowest x and z.</summary>
public sealed class TerrainRenderer : Component
{
    [Authored] private Terrain? _terrain;

    private Arrival? _arrival;

    public Terrain? Terrain
    {
        get => _terrain == null ? null : _terrain;
        set
        {
            _terrain = value;
            _arrival = null;
            SetPicture(null);
        }
    }

    /// <summary>What is drawn of it; none until all of that is there.</summary>
    internal TerrainPicture? Picture { get; private set; }

    protected internal override void OnEnabled()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.Terrains.Add(this);
        if (Terrain is not { } terrain)
        {
            return;
        }

        terrain.ReadAhead();
        if (drawing.Gpu is { } gpu && Picture is null)
        {
            _arrival = World.Current.GetSystem<Arrivals>().Add(PrepareArrival(gpu));
        }
    }

    protected internal override void OnDisabled()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.Terrains.Remove(this);
        if (Picture is { } picture)
        {
            drawing.Forget(picture);
        }
    }

    /// <summary>What is drawn of it; none while it is on its way.</summary>
    internal TerrainPicture? GetPicture(Gpu gpu)
    {
        if (IsRight(gpu) || Terrain is null || _arrival is { IsDone: false })
        {
            return Picture;
        }

        IEnumerator steps = PrepareArrival(gpu)();
        while (steps.MoveNext())
        {
        }

        return Picture;
    }

    /// <summary>
    /// Gives what a worker has to do: it makes the picture and gives the small steps by which the main thread
    /// takes that in.
    /// </summary>
    internal Func<IEnumerator> PrepareArrival(Gpu gpu)
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        Terrain terrain = Terrain!;
        Vector3 corner = Transform.Position;
        return () => TakeIn(new TerrainPicture(terrain, corner), gpu, drawing);
    }

    private IEnumerator TakeIn(TerrainPicture picture, Gpu gpu, Drawing drawing)
    {
        IEnumerator steps = picture.HandOver(gpu, drawing);
        while (IsLive && steps.MoveNext())
        {
            yield return null;
        }

        if (IsLive)
        {
            SetPicture(picture);
        }
        else
        {
            drawing.Forget(picture); // it was switched off meanwhile
        }
    }

    private bool IsRight(Gpu gpu) => Picture is { } picture && picture.Gpu == gpu && picture.Corner == Transform.Position;

    private void SetPicture(TerrainPicture? picture)
    {
        if (Picture is { } earlier)
        {
            World.Current.GetSystem<Drawing>().Forget(earlier);
        }

        Picture = picture;
    }
}
