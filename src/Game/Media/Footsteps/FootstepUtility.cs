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
        FootStepManager manager = FootStepManager.Instance;
        if (manager == null
            || !Physics.RayCast(position, -Vector3.UnitY, Reach, out CastHit hit, LayerMask.All, TriggerRule.Ignore))
        {
            return;
        }

        int id = hit.Collider.Entity.Get<SurfaceIdentifier>() is { } identifier ? identifier.Id : -1;
        Texture? texture = id < 0 ? FindTexture(hit, terrain, position) : null;
        source.Clip = manager.GetClip(id, texture, speed, out float pitch, out float volume, hit);
        if (source.Clip != null)
        {
            source.Pitch = pitch;
            source.Volume = volume;
            source.Play();
        }
    }

    private static Texture? FindTexture(in CastHit hit, TerrainCollider? terrain, Vector3 position)
    {
        if (hit.Collider.Entity.Get<Renderer>() is { } renderer)
        {
            return renderer.GetMaterial(FindPart(hit))?.GetTexture(Material.MainTexture);
        }

        int layer = terrain is null ? -1 : FootStepManager.GetTerrainTextureId(position, terrain);
        return layer >= 0 && layer < terrain!.Terrain!.Layers.Count ? terrain.Terrain.Layers[layer].texture : null;
    }

    /// <summary>The part of the mesh that was hit. Simple forms have none: there the first material speaks for the whole.</summary>
    private static int FindPart(in CastHit hit)
    {
        if (hit.Collider is MeshCollider { Mesh: { } mesh })
        {
            for (int i = 0; i < mesh.Parts.Count; i++)
            {
                int index = hit.Triangle * 3;
                if (index >= mesh.Parts[i].FirstIndex && index < mesh.Parts[i].FirstIndex + mesh.Parts[i].IndexCount)
                {
                    return i;
                }
            }
        }

        return 0;
    }
}
