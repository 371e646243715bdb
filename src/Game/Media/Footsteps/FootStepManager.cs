using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Knows the kinds of ground and their sounds.</summary>
public partial class FootStepManager : Singleton<FootStepManager>
{
    [Authored] private Curve pitchScalerOverSpeed = Curve.Linear(0f, 1f, 10f, 3f);
    [Authored] private Curve volumeScalerOverSpeed = Curve.Constant(1f);

    /// <summary>The first one that has the texture underfoot counts.</summary>
    [Authored] private List<SurfaceType> surfaceTypes = new();

    /// <summary>The strongest layer of the land at a place in the world; −1 beyond its edges.</summary>
    public static int GetTerrainTextureId(Vector3 position, TerrainCollider terrain)
    {
        if (terrain.Terrain.IfExists() is not { } land)
        {
            return -1;
        }

        Vector3 place = position - terrain.Transform.Position;
        if (place.X < 0f || place.Z < 0f || place.X >= land.Size.X || place.Z >= land.Size.Z)
        {
            return -1;
        }

        Vector4 weights = land.GetWeights(place.X, place.Z);
        int strongest = 0;
        float most = 1f - weights.X - weights.Y - weights.Z;
        for (int i = 0; i < 3; i++)
        {
            if (weights[i] > most)
            {
                (strongest, most) = (i + 1, weights[i]);
            }
        }

        return strongest;
    }

    /// <summary>The next clip for a kind of ground, or with −1 for a texture; or none.</summary>
    public AudioClip? GetClip(int id, Texture? texture, float speed, out float pitch, out float volume, in CastHit hit)
    {
        volume = volumeScalerOverSpeed.Evaluate(speed);
        pitch = 0f;
        SurfaceType? surface = FindSurface(id, texture, hit);
        if (surface is null || surface.Sounds.Count == 0)
        {
            return null;
        }

        float drawn = Chance.Effects.Between(surface.RandomPitch.X, surface.RandomPitch.Y);
        pitch = drawn * Time.Scale * pitchScalerOverSpeed.Evaluate(speed);
        return surface.TakeSound();
    }

    /// <summary>The name of a kind of ground, by the same two.</summary>
    public string? GetSurfaceName(int id, Texture? texture, in CastHit hit) => FindSurface(id, texture, hit)?.SurfaceName;

    private SurfaceType? FindSurface(int id, Texture? texture, in CastHit hit)
    {
        return id < 0 ? FindSurface(texture, hit.TextureCoordinate) : id < surfaceTypes.Count ? surfaceTypes[id] : null;
    }

    private SurfaceType? FindSurface(Texture? texture, Vector2 coordinate)
    {
        foreach (SurfaceType surface in surfaceTypes)
        {
            if (surface.Sounds.Count > 0 && surface.IsApplicable(texture, coordinate))
            {
                return surface;
            }
        }

        return null;
    }
}
