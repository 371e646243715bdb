using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows a terrain with its plants and the land round it. The entity stands at the corner with the lowest x and z.</summary>
public sealed class TerrainRenderer : Component
{
    [Authored] private Terrain? _terrain;

    /// <summary>
    /// For land that comes and goes: the coarser one of which it is a part, and which is always shown. That one has a hole where
    /// this one is, gives it the heights along its edges, and shows its trees from afar.
    /// </summary>
    [Authored] private Terrain? _partOf;

    private Arrival? _arrival;

    /// <summary>How the ground is drawn.</summary>
    public TerrainMaterial Material { get; set; }

    /// <summary>Whether it has the fine strokes that make it look rough.</summary>
    public bool HasRelief { get; set; } = true;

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
        CutHoles(drawing);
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
        CutHoles(drawing);
        if (Picture is { } picture)
        {
            drawing.Forget(picture);
        }
    }

    /// <summary>
    /// The collector would leave the drawing library's memory to it for long: land that comes and goes makes little garbage.
    /// </summary>
    protected internal override void OnRemoved()
    {
        Picture?.Release();
        Picture = null;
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
        TerrainRenderer? whole = _partOf == null ? null : drawing.Terrains.Find(other => other.Terrain == _partOf);
        Vector3 wholeCorner = whole is null ? default : whole.Transform.Position;
        Terrain? wholeLand = whole?.Terrain;
        return () => TakeIn(new TerrainPicture(terrain, corner, wholeLand, wholeCorner), gpu, drawing);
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
            picture.Release();
        }
    }

    private bool IsRight(Gpu gpu) => Picture is { } picture && picture.Gpu == gpu && picture.Corner == Transform.Position;

    private void SetPicture(TerrainPicture? picture)
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        if (Picture is { } earlier)
        {
            drawing.Forget(earlier);
        }

        Picture = picture;
        CutHoles(drawing);
    }

    /// <summary>Opens or closes the whole land in the same frame in which a part of it comes or goes.</summary>
    private void CutHoles(Drawing drawing)
    {
        Terrain? whole = _partOf == null ? Terrain : _partOf;
        List<TerrainMesh> parts = drawing.Terrains
            .Where(other => other._partOf != null && other._partOf == whole && other.Picture is not null)
            .Select(other => other.Picture!.Ground).ToList();
        if (_partOf != null || parts.Count > 0)
        {
            drawing.Terrains.Find(other => other.Terrain == whole)?.Picture?.Ground.GiveWayTo(parts);
        }
    }
}
