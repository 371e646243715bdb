using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// All renderers that show the same mesh with the same materials. What the drawing needs of them lies side by side, so that
/// thousands are looked through in no time. First come those that stand still, then those that have moved lately: their
/// shadows are drawn anew in each frame.
/// </summary>
internal sealed class MeshGroup(Drawing drawing, Mesh mesh, Material[] materials, bool castsShadow)
{
    /// <summary>After so many frames without a move something stands still.</summary>
    private const int RestFrames = 60;

    /// <summary>Things stand on the floor; a room's box begins there.</summary>
    private static readonly Vector3 s_aboveFloor = new(0f, 0.1f, 0f);

    private MeshRenderer[] _renderers = new MeshRenderer[4];
    private Transform[] _transforms = new Transform[4];
    private int[] _changeCounts = new int[4];
    private int[] _movedAt = new int[4];
    private Instance[] _instances = new Instance[4];
    private Vector4[] _spheres = new Vector4[4];
    private int _restingCount;
    private int _shadowedCount;
    private int _nextShadowedCount;

    public Mesh Mesh => mesh;

    public Material[] Materials => materials;

    public bool CastsShadow => castsShadow;

    public int Count { get; private set; }

    /// <summary>How many of the first ones stand still.</summary>
    public int RestingCount => _restingCount;

    /// <summary>How many of those are in the finished shadow map. All others' shadows have to be drawn in each frame.</summary>
    public int ShadowedCount => _shadowedCount;

    public ReadOnlySpan<MeshRenderer> Renderers => _renderers.AsSpan(0, Count);

    public ReadOnlySpan<Instance> Instances => _instances.AsSpan(0, Count);

    /// <summary>Round each renderer, with the radius in w.</summary>
    public ReadOnlySpan<Vector4> Spheres => _spheres.AsSpan(0, Count);

    public void Add(MeshRenderer renderer, int frame)
    {
        if (Count == _renderers.Length)
        {
            int size = Count * 2;
            Array.Resize(ref _renderers, size);
            Array.Resize(ref _transforms, size);
            Array.Resize(ref _changeCounts, size);
            Array.Resize(ref _movedAt, size);
            Array.Resize(ref _instances, size);
            Array.Resize(ref _spheres, size);
        }

        int place = Count++;
        _renderers[place] = renderer;
        _transforms[place] = renderer.Transform;
        _movedAt[place] = frame;
        renderer.Group = this;
        renderer.PlaceInGroup = place;
        TakePlace(place);
        Swap(place, _restingCount++);
    }

    public void Remove(MeshRenderer renderer)
    {
        int place = renderer.PlaceInGroup;
        place = SetOut(place);
        Swap(place, --Count);
        _renderers[Count] = null!;
        _transforms[Count] = null!;
        renderer.Group = null;
    }

    /// <summary>Takes over the places of what has moved. The shadow map learns what came to rest and what set out.</summary>
    public void Refresh(int frame)
    {
        for (int i = 0; i < RestingCount; i++)
        {
            if (_transforms[i].ChangeCount == _changeCounts[i])
            {
                continue;
            }

            drawing.NoteShadowChange(_spheres[i]);
            TakePlace(i);
            _movedAt[i] = frame;
            SetOut(i--);
        }

        for (int i = RestingCount; i < Count; i++)
        {
            if (_transforms[i].ChangeCount != _changeCounts[i])
            {
                TakePlace(i);
                _movedAt[i] = frame;
            }
            else if (frame - _movedAt[i] > RestFrames)
            {
                drawing.NoteShadowChange(_spheres[i]);
                Swap(i, _restingCount++);
            }
        }
    }

    /// <summary>Those that stand still now are being drawn into the next shadow map.</summary>
    public void BeginShadows() => _nextShadowedCount = _restingCount;

    public void FinishShadows() => _shadowedCount = _nextShadowedCount;

    /// <summary>Has all places be taken over in the next frame.</summary>
    public void ForgetPlaces() => Array.Fill(_changeCounts, -1);

    private void TakePlace(int i)
    {
        Transform transform = _transforms[i];
        _changeCounts[i] = transform.ChangeCount;
        Matrix4x4 matrix = transform.LocalToWorld;
        Shelter? shelter = drawing.FindShelter(matrix.Translation + s_aboveFloor, out float skyLoss);
        _renderers[i].Farthest = shelter is { HiddenFrom: > 0f } ? shelter.HiddenFrom : float.MaxValue;
        _instances[i] = new Instance(matrix, new Vector4(1f, 1f, 1f, -skyLoss));
        _spheres[i] = mesh.GetSphere(matrix);
    }

    /// <summary>Takes one out of those that stand still, and says where it is then.</summary>
    private int SetOut(int place)
    {
        place = Leave(place, ref _shadowedCount);
        place = Leave(place, ref _nextShadowedCount);
        return Leave(place, ref _restingCount);
    }

    private int Leave(int place, ref int count)
    {
        if (place >= count)
        {
            return place;
        }

        Swap(place, --count);
        return count;
    }

    private void Swap(int a, int b)
    {
        if (a == b)
        {
            return;
        }

        (_renderers[a], _renderers[b]) = (_renderers[b], _renderers[a]);
        (_transforms[a], _transforms[b]) = (_transforms[b], _transforms[a]);
        (_changeCounts[a], _changeCounts[b]) = (_changeCounts[b], _changeCounts[a]);
        (_movedAt[a], _movedAt[b]) = (_movedAt[b], _movedAt[a]);
        (_instances[a], _instances[b]) = (_instances[b], _instances[a]);
        (_spheres[a], _spheres[b]) = (_spheres[b], _spheres[a]);
        _renderers[a].PlaceInGroup = a;
        _renderers[b].PlaceInGroup = b;
    }
}
