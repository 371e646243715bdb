using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets a step sound like what is underfoot.</summary>
public static class FootstepUtility
{
    private const float Reach = 2.5f;

    /// <summary>The terrain is what the walker stands on, if he stands on land.</summary>
    public static void PlayFootStepSound(TerrainCollider? terrain, float speed, Vector3 position, AudioSource source)
    {
        if (FindGround(position, LayerMask.All, out CastHit hit))
        {
            source.Clip = GetClip(terrain, speed, position, hit, out float pitch, out float volume);
            if (source.Clip != null)
            {
                source.Pitch = pitch;
                source.Volume = volume;
                source.Play();
            }
        }
    }

    /// <summary>
    /// The same for somebody whose steps follow so fast that one mustn't cut off the other. His own limbs aren't on the layers of
    /// the ground. Tone is pitch and volume against those of the player's boots.
    /// </summary>
    public static void PlayFootStepOver(float speed, Vector3 position, LayerMask ground, AudioSource source, Vector2 tone)
    {
        if (FindGround(position, ground, out CastHit hit))
        {
            AudioClip? clip = GetClip(hit.Collider as TerrainCollider, speed, position, hit, out float pitch, out float volume);
            source.Pitch = pitch * tone.X;
            source.PlayOnce(clip, volume * tone.Y);
        }
    }

    /// <summary>By the list of the <see cref="FootStepManager"/>; none where that knows nothing of the ground.</summary>
    public static string? FindSurfaceName(Vector3 position)
    {
        if (!FindGround(position, LayerMask.Of(0), out CastHit hit))
        {
            return null;
        }

        (int id, Texture? texture) = Read(hit.Collider as TerrainCollider, position, hit);
        return FootStepManager.Instance!.GetSurfaceName(id, texture, hit);
    }

    /// <summary>The mesh of the collider beside a renderer; none without a mesh collider.</summary>
    public static Mesh? GetMesh(Renderer? renderer) => renderer == null ? null : renderer.Entity.Get<MeshCollider>()?.Mesh;

    private static bool FindGround(Vector3 position, LayerMask layers, out CastHit hit)
    {
        hit = default;
        return FootStepManager.Instance != null
            && Physics.RayCast(position, -Vector3.UnitY, Reach, out hit, layers, TriggerRule.Ignore);
    }

    private static AudioClip? GetClip(
        TerrainCollider? terrain, float speed, Vector3 position, in CastHit hit, out float pitch, out float volume)
    {
        (int id, Texture? texture) = Read(terrain, position, hit);
        return FootStepManager.Instance!.GetClip(id, texture, speed, out pitch, out volume, hit);
    }

    /// <summary>What the ground says of itself, or its texture.</summary>
    private static (int Id, Texture? Texture) Read(TerrainCollider? terrain, Vector3 position, in CastHit hit)
    {
        return hit.Collider.Entity.Get<SurfaceIdentifier>() is { } identifier && identifier.Id >= 0
            ? (identifier.Id, null) : (-1, FindTexture(hit, terrain, position));
    }

    private static Texture? FindTexture(in CastHit hit, TerrainCollider? terrain, Vector3 position)
    {
        if (hit.Collider.Entity.Get<Renderer>() is { } renderer)
        {
            if (renderer.Entity.Get<FootstepTextureProvider>() is { } provider)
            {
                return provider.GetTextureAtPosition(hit);
            }

            int part = FindPart(renderer, hit);
            return part < 0 ? null : renderer.GetMaterial(part)?.GetTexture(Material.MainTexture);
        }

        int layer = terrain == null ? -1 : FootStepManager.GetTerrainTextureId(position, terrain);
        return layer >= 0 && layer < terrain!.Terrain!.Layers.Count ? terrain.Terrain.Layers[layer].texture : null;
    }

    /// <summary>
    /// The part of the mesh that was hit. Simple forms have none: there the first material speaks for the whole.
    /// </summary>
    private static int FindPart(Renderer renderer, in CastHit hit)
    {
        if (GetMesh(renderer).IfExists() is not { } mesh)
        {
            return 0;
        }

        if (renderer.Entity.Get<MeshInfoHolder>() is { } holder)
        {
            return holder.GetSubmesh(hit.Triangle);
        }

        int index = hit.Triangle * 3;
        for (int i = 0; i < mesh.Parts.Count; i++)
        {
            if (index >= mesh.Parts[i].FirstIndex && index < mesh.Parts[i].FirstIndex + mesh.Parts[i].IndexCount)
            {
                return i;
            }
        }

        return 0;
    }
}
