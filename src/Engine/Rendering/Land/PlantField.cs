using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>All plants of one terrain as they stand in the world, kind by kind.</summary>
internal sealed class PlantField
{
    /// <summary>The last part of the way over which a plant without a flat picture is seen: there it is smaller.</summary>
    private const float GrowingShare = 0.15f;

    /// <summary>So many metres before a mesh is gone its flat picture begins to show; see Flat.vert.</summary>
    private const float PictureMetres = 6f;

    private readonly Terrain _terrain;
    private readonly Vector4[][] _spheres;
    private readonly Instance[][] _instances;
    private readonly Material[][] _materials;

    public PlantField(Terrain terrain, Vector3 corner)
    {
        _terrain = terrain;
        int kinds = terrain.PlantKinds.Count;
        _spheres = new Vector4[kinds][];
        _instances = new Instance[kinds][];
        _materials = new Material[kinds][];
        var counts = new int[kinds];
        foreach (ref readonly Plant plant in terrain.Plants)
        {
            counts[plant.Kind]++;
        }

        for (int i = 0; i < kinds; i++)
        {
            _spheres[i] = new Vector4[counts[i]];
            _instances[i] = new Instance[counts[i]];
            _materials[i] = GetMaterials(terrain.PlantKinds[i].mesh);
        }

        foreach (ref readonly Plant plant in terrain.Plants)
        {
            if (terrain.PlantKinds[plant.Kind].mesh is { } mesh)
            {
                int place = --counts[plant.Kind];
                Matrix4x4 matrix = GetMatrix(plant, corner);
                _instances[plant.Kind][place] = new Instance(matrix, GetTint(plant));
                _spheres[plant.Kind][place] = mesh.GetSphere(matrix);
            }
        }
    }

    /// <summary>Slightly warmer or cooler than its neighbours, always the same for the same place; in w the phase of its sway.</summary>
    public static Vector4 GetTint(in Plant plant)
    {
        float warm = (plant.Position.X * 0.731f) + (plant.Position.Z * 0.417f);
        warm = (warm - MathF.Floor(warm) - 0.5f) * 0.09f;
        return new Vector4(plant.Shade + warm, plant.Shade, plant.Shade - warm, (plant.Position.X + plant.Position.Z) % 6f);
    }

    /// <summary>Adds what is near enough to be drawn as a mesh; for a shadow, what throws one as far as the view goes.</summary>
    public void AddTo(DrawList list, View view)
    {
        for (int i = 0; i < _spheres.Length; i++)
        {
            PlantKind kind = _terrain.PlantKinds[i];
            if (kind.mesh == null)
            {
                continue;
            }

            float farthest = GetFarthest(kind, view);
            bool hasPictures = kind.flatFrom > 0f;
            float lastMetres = view.IsShadow || view.FlatSize > 0f ? 0f
                : hasPictures ? PictureMetres * view.Zoom : farthest * GrowingShare;
            list.Add(view, kind.mesh!, _materials[i], _spheres[i], _instances[i], default, farthest, lastMetres, hasPictures);
        }
    }

    private static float GetFarthest(PlantKind kind, View view)
    {
        if (kind.onlyFlat && view.FlatSize <= 0f)
        {
            return 0f;
        }

        if (view.IsShadow)
        {
            return MathF.Min(kind.shadowUpTo, view.FarthestShadow);
        }

        if (view.FlatSize > 0f)
        {
            // Seen from above, a flat picture would be a line. Small plants give way where much land is seen.
            return kind.flatFrom > 0f || view.FlatSize < kind.hiddenFrom ? float.MaxValue : 0f;
        }

        return (kind.flatFrom > 0f ? kind.flatFrom : kind.hiddenFrom) * view.Zoom;
    }

    private static Matrix4x4 GetMatrix(in Plant plant, Vector3 corner)
    {
        Matrix4x4 matrix = Matrix4x4.CreateScale(plant.Size) * Matrix4x4.CreateRotationY(plant.Turn * Angles.ToRadians);
        matrix.Translation = plant.Position + corner;
        return matrix;
    }

    private static Material[] GetMaterials(Mesh? mesh)
    {
        if (mesh == null)
        {
            return [];
        }

        var materials = new Material[mesh!.Parts.Count];
        for (int i = 0; i < materials.Length; i++)
        {
            Material? material = mesh.Parts[i].Material;
            materials[i] = material == null ? Material.Plain : material!;
        }

        return materials;
    }
}
