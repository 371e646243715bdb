using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// All renderers that show the same mesh with the same materials. What the drawing needs of them lies side by side, so that
/// thousands are looked through in no time. First come those that stand still, then those that have moved lately: their
/// shadows are drawn anew in each frame. So for each shadow map it is enough to know how many of the first ones are in it.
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

    /// <summary>
    /// Each is a number of first renderers: those that stand still, then for each shadow map those in the finished map and those in
    /// the one that is being drawn.
    /// </summary>
    private readonly int[] _marks = new int[1 + (Vicinity.Most * 2)];

    public Mesh Mesh => mesh;

    public Material[] Materials => materials;

    public bool CastsShadow => castsShadow;

    public int Count { get; private set; }

    /// <summary>How many of the first ones stand still.</summary>
    public int RestingCount => _marks[0];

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
        Swap(place, _marks[0]++);
    }

    public void Remove(MeshRenderer renderer)
    {
        int place = SetOut(renderer.PlaceInGroup);
        Swap(place, --Count);
        _renderers[Count] = null!;
        _transforms[Count] = null!;
        renderer.Group = null;
    }

    /// <summary>Takes over the places of what has moved. The shadow maps learn what came to rest and what set out.</summary>
    public void Refresh(int frame)
    {
        for (int i = 0; i < RestingCount; i++)
        {
            if (_transforms[i].ChangeCount == _changeCounts[i])
            {
                continue;
            }

            NoteChange(i);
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
                NoteChange(i);
                Swap(i, _marks[0]++);
            }
        }
    }

    /// <summary>Those that stand still now are being drawn anew into a shadow map.</summary>
    public void BeginShadows(int map) => _marks[2 + (map * 2)] = RestingCount;

    public void FinishShadows(int map) => _marks[1 + (map * 2)] = _marks[2 + (map * 2)];

    /// <summary>How many of the first ones are in a finished shadow map. All others' shadows have to be drawn in each frame.</summary>
    public int CountShadowed(int map) => _marks[1 + (map * 2)];

    /// <summary>Shadow maps near one of them are no longer right. What throws no shadow may come and go in every frame.</summary>
    public void NoteChange(int place)
    {
        if (castsShadow)
        {
            drawing.NoteShadowChange(_spheres[place]);
        }
    }

    /// <summary>Has all places be taken over in the next frame.</summary>
    public void ForgetPlaces() => Array.Fill(_changeCounts, -1);

    private void TakePlace(int i)
    {
        Transform transform = _transforms[i];
        _changeCounts[i] = transform.ChangeCount;
        Matrix4x4 matrix = transform.LocalToWorld;
        Shelter? shelter = drawing.FindShelter(matrix.Translation + s_aboveFloor, out float skyLoss);
        _renderers[i].Farthest = shelter?.GetFarthest(skyLoss) ?? float.MaxValue;
        _instances[i] = new Instance(matrix, new Vector4(shelter?.GetTint(skyLoss) ?? Vector3.One, -skyLoss));
        _spheres[i] = mesh.GetSphere(matrix);
    }

    /// <summary>Takes one out of those that stand still, and says where it is then.</summary>
    private int SetOut(int place)
    {
        // Whatever ends nearest behind it goes first, so that none of the others loses one of its own.
        for (int mark = FindNextMark(place); mark >= 0; mark = FindNextMark(place))
        {
            Swap(place, --_marks[mark]);
            place = _marks[mark];
        }

        return place;
    }

    private int FindNextMark(int place)
    {
        int found = -1;
        for (int i = 0; i < _marks.Length; i++)
        {
            if (_marks[i] > place && (found < 0 || _marks[i] < _marks[found]))
            {
                found = i;
            }
        }

        return found;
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
