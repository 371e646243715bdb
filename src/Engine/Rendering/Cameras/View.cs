using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What is seen from one point: by a camera, or by the sun into its shadow map.</summary>
internal sealed class View
{
    /// <summary>Spheres smaller than this share of their distance are left out: some two pixels.</summary>
    private const float SmallestShare = 0.004f;

    /// <summary>Meshes that have a simpler shape show it when they are smaller than this share of their distance.</summary>
    private const float CoarseShare = 0.05f;

    private readonly Vector4[] _lightSpheres = new Vector4[ViewBlock.LampCount];
    private readonly float[] _layerDistances = new float[Layers.Count];
    private Frustum _frustum;
    private float _sizeFactor;
    private LightCone? _torch;

    public Vector3 Eye { get; private set; }

    public LayerMask Mask { get; private set; }

    public bool IsShadow { get; private set; }

    /// <summary>How many lamps light what is seen, the torch left out.</summary>
    public int LightCount { get; private set; }

    /// <summary>How far the view goes with all details: leaves and grass near the eye.</summary>
    public float FarthestShadow { get; private set; }

    /// <summary>How many times farther things keep their details than in a picture of full size at an angle of 60°.</summary>
    public float Zoom { get; set; }

    /// <inheritdoc cref="QualityPreset.detail"/>
    public float Detail { get; set; }

    /// <summary>Half the height in metres of a view without perspective, where all is equally far away; else 0.</summary>
    public float FlatSize { get; set; }

    /// <summary>The size factor makes things smaller for wide angles and larger for narrow ones; 1 is an angle of 60°.</summary>
    public void Set(in Matrix4x4 toClip, Vector3 eye, LayerMask mask, float sizeFactor)
    {
        _frustum = new Frustum(toClip);
        _sizeFactor = sizeFactor;
        Eye = eye;
        Mask = mask;
        IsShadow = false;
        LightCount = 0;
        _torch = null;
        Zoom = 1f;
        Detail = 1f;
        FlatSize = 0f;
        SetLayerDistances([]);
    }

    /// <inheritdoc cref="Camera.LayerDistances"/>
    public void SetLayerDistances(ReadOnlySpan<float> metres)
    {
        Array.Fill(_layerDistances, float.MaxValue);
        for (int i = 0; i < metres.Length; i++)
        {
            _layerDistances[i] = metres[i] > 0f ? metres[i] : float.MaxValue;
        }
    }

    public float GetLayerDistance(int layer) => _layerDistances[layer];

    public void SetShadow(in Matrix4x4 toClip, Vector3 eye, float farthest)
    {
        Set(toClip, eye, LayerMask.All, 1f);
        IsShadow = true;
        FarthestShadow = farthest;
    }

    public void AddLight(Vector4 sphere) => _lightSpheres[LightCount++] = sphere;

    public void SetTorch(LightCone cone) => _torch = cone;

    /// <summary>From how far away a thing there would look as large at an angle of 60°.</summary>
    public float GetApparentDistance(Vector3 place) => Vector3.Distance(Eye, place) / _sizeFactor;

    public bool Sees(Vector4 sphere) => _frustum.Sees(sphere);

    /// <summary>What a program needs to light a sphere: <see cref="ShaderVariant.Lights"/>, <see cref="ShaderVariant.Torch"/>, both or neither.</summary>
    public ShaderVariant FindLights(Vector4 sphere)
    {
        ShaderVariant found = HasLamps(sphere) ? ShaderVariant.Lights : ShaderVariant.Plain;
        return _torch is { } torch && torch.Reaches(sphere) ? found | ShaderVariant.Torch : found;
    }

    /// <summary>
    /// 0 for the full shape, 1 and more for simpler ones, −1 for what is too small to be seen. The size decides, or else the
    /// distance from which a mesh wants its simpler shape.
    /// </summary>
    public int ChooseLevel(float radius, float distance, int levels, float coarseFrom, bool isScenery)
    {
        float share = radius * _sizeFactor / MathF.Max(distance, 0.01f);
        if (share * (isScenery ? Detail : 1f) < SmallestShare)
        {
            return -1;
        }

        if (coarseFrom > 0f)
        {
            return levels > 1 && distance > coarseFrom * _sizeFactor * Detail ? 1 : 0;
        }

        int level = 0;
        share *= Detail;
        for (float limit = CoarseShare; level < levels - 1 && share < limit; limit *= 0.4f)
        {
            level++;
        }

        return level;
    }

    private bool HasLamps(Vector4 sphere)
    {
        for (int i = 0; i < LightCount; i++)
        {
            Vector4 light = _lightSpheres[i];
            Vector3 way = new(light.X - sphere.X, light.Y - sphere.Y, light.Z - sphere.Z);
            float reach = light.W + sphere.W;
            if (way.LengthSquared() < reach * reach)
            {
                return true;
            }
        }

        return false;
    }
}
