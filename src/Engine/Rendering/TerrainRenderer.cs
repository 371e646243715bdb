using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows a terrain with its plants and the land round it. The entity stands at the corner with the lowest x and z.</summary>
public sealed class TerrainRenderer : Component
{
    [Authored] private Terrain? _terrain;

    private TerrainPicture? _picture;

    public Terrain? Terrain
    {
        get => _terrain == null ? null : _terrain;
        set
        {
            _terrain = value;
            _picture = null;
        }
    }

    protected internal override void OnEnabled()
    {
        World.Current.GetSystem<Drawing>().Terrains.Add(this);
        Terrain?.ReadAhead();
    }

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Terrains.Remove(this);

    /// <summary>What is drawn of it, made when it is first seen.</summary>
    internal TerrainPicture? GetPicture(Gpu gpu)
    {
        Vector3 corner = Transform.Position;
        if (_picture is not null && _picture.Gpu == gpu && _picture.Corner == corner)
        {
            return _picture;
        }

        _picture = Terrain is { } terrain ? new TerrainPicture(gpu, World.Current.GetSystem<Drawing>(), terrain, corner) : null;
        return _picture;
    }
}
