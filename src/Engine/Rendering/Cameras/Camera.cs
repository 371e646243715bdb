using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// An eye in the world that looks along its forward axis. Cameras draw one after the other by their order, those without a
/// target into the window.
/// </summary>
public sealed class Camera : Component
{
    private readonly List<(Mesh Mesh, MeshPart Part, Material Material, Matrix4x4 Place)> _shown = new();
    private readonly List<CameraPass> _passes = new();

    /// <summary>The player's eye, wherever it draws to.</summary>
    [Authored] private bool _main;

    /// <summary>The upright angle of the view in degrees.</summary>
    [Authored] private float _fieldOfView = 60f;

    [Authored] private float _near = 0.1f;
    [Authored] private float _far = 1500f;

    /// <summary>Draws without perspective; then half the height of the view in metres counts instead of the angle.</summary>
    [Authored] private bool _isFlat;

    [Authored] private float _flatSize = 10f;
    [Authored] private LayerMask _cullingMask = LayerMask.All;
    [Authored] private int _order;
    [Authored] private CameraBackground _background;
    [Authored] private Color _backgroundColor = Color.Black;

    /// <summary>
    /// How many pixels are drawn for each pixel of the window, in each direction. Of several cameras in the window the first
    /// one decides.
    /// </summary>
    [Authored] private float _renderScale = 1f;

    /// <summary>Width by height of the view; 0 for that of the target.</summary>
    [Authored] private float _aspect;

    /// <summary>Softens the steps along edges.</summary>
    [Authored] private bool _smoothsEdges = true;

    /// <summary>
    /// Lights all that this camera sees instead of the scene's sky, sun and lamps. Its sun stands high behind the camera's left
    /// shoulder. For maps, and for things that are shown on a screen.
    /// </summary>
    [Authored] private SkyMood? _ownLight;

    private float[]? _layerDistances;

    private RenderTexture? _target;

    /// <inheritdoc cref="_main"/>
    public bool IsMain
    {
        get => _main;
        set => _main = value;
    }

    public float FieldOfView
    {
        get => _fieldOfView;
        set => _fieldOfView = value;
    }

    public float Near
    {
        get => _near;
        set => _near = value;
    }

    public float Far
    {
        get => _far;
        set => _far = value;
    }

    public bool IsFlat
    {
        get => _isFlat;
        set => _isFlat = value;
    }

    public float FlatSize
    {
        get => _flatSize;
        set => _flatSize = value;
    }

    /// <summary>The layers that this camera sees.</summary>
    public LayerMask CullingMask
    {
        get => _cullingMask;
        set => _cullingMask = value;
    }

    /// <summary>Lower ones draw first.</summary>
    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            World.Current.GetSystem<Drawing>().SortCameras();
        }
    }

    public CameraBackground Background
    {
        get => _background;
        set => _background = value;
    }

    public Color BackgroundColor
    {
        get => _backgroundColor;
        set => _backgroundColor = value;
    }

    /// <summary>The texture that it draws into; none for the window.</summary>
    public RenderTexture? Target
    {
        get => _target == null ? null : _target;
        set => _target = value;
    }

    /// <summary>Just before it draws.</summary>
    public GameEvent BeforeDrawing { get; } = new();

    /// <summary>Just after it has drawn.</summary>
    public GameEvent AfterDrawing { get; } = new();

    public float RenderScale
    {
        get => _renderScale;
        set => _renderScale = Math.Clamp(value, 0.05f, 2f);
    }

    public float Aspect
    {
        get => _aspect > 0f ? _aspect : Width / (float)Height;
        set => _aspect = value;
    }

    public bool SmoothsEdges
    {
        get => _smoothsEdges;
        set => _smoothsEdges = value;
    }

    /// <inheritdoc cref="_ownLight"/>
    public SkyMood? OwnLight
    {
        get => _ownLight == null ? null : _ownLight;
        set => _ownLight = value;
    }

    /// <summary>
    /// Everything is drawn with this material; none for its own. Its shader knows "Place" and "Normal". There is neither grass nor
    /// any tree that is far enough to be a picture.
    /// </summary>
    public Material? Replacement { get; set; }

    internal List<CameraPass> Passes => _passes;

    /// <summary>For each layer the metres beyond which its things aren't drawn; 0 for as far as the camera sees.</summary>
    internal ReadOnlySpan<float> LayerDistances => _layerDistances;

    /// <summary>The size of the picture in pixels: that of the target or the window.</summary>
    public int Width => Target is { } target ? target.Width : World.Current.Window.Width;

    /// <inheritdoc cref="Width"/>
    public int Height => Target is { } target ? target.Height : World.Current.Window.Height;

    /// <inheritdoc cref="LayerDistances"/>
    public void SetLayerDistances(ReadOnlySpan<float> metres)
    {
        _layerDistances = new float[Layers.Count];
        metres.CopyTo(_layerDistances);
    }

    /// <summary>Has this camera alone see a part of a mesh, in the next picture that it draws.</summary>
    public void Show(Mesh mesh, int part, Material material, in Matrix4x4 place) => _shown.Add((mesh, mesh.Parts[part], material, place));

    /// <summary>Adds a step of the game's own to what this camera draws; those of one moment follow one another as they came.</summary>
    public void AddPass(CameraPass pass) => _passes.Add(pass);

    public void RemovePass(CameraPass pass) => _passes.Remove(pass);

    /// <summary>Draws once, now, also while the camera is disabled. What it draws into the window, the next frame covers.</summary>
    public void Render() => World.Current.GetSystem<Drawing>().Render(this);

    /// <summary>
    /// Where a place in the world is seen: pixels from the bottom left of the picture, and in z the metres before the camera,
    /// below 0 behind it.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 place)
    {
        Vector3 local = Vector3.Transform(place - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        float depth = MathF.CopySign(MathF.Max(MathF.Abs(local.Z), 1e-4f), local.Z);
        Vector2 half = new(_isFlat ? _flatSize : MathF.Tan(_fieldOfView * 0.5f * Angles.ToRadians) * depth);
        half.X *= Aspect;
        return new Vector3(((local.X / half.X) + 1f) * 0.5f * Width, ((local.Y / half.Y) + 1f) * 0.5f * Height, local.Z);
    }

    /// <summary>The same in pixels of the window, for the interface: the picture may have fewer.</summary>
    public Vector2 WorldToWindow(Vector3 place)
    {
        Vector3 point = WorldToScreen(place);
        IWindow window = Entity.World.Window;
        return new Vector2(point.X * window.Width / Width, point.Y * window.Height / Height);
    }

    /// <summary>The direction in which a point of the picture lies, given as pixels from its bottom left.</summary>
    public Vector3 ScreenToDirection(Vector2 point)
    {
        if (_isFlat)
        {
            return Transform.Forward;
        }

        float half = MathF.Tan(_fieldOfView * 0.5f * Angles.ToRadians);
        var ahead = new Vector3(((point.X / Width * 2f) - 1f) * half * Aspect, ((point.Y / Height * 2f) - 1f) * half, 1f);
        return Transform.DirectionToWorld(Vector3.Normalize(ahead));
    }

    /// <summary>Where a point of the picture lies, given as pixels from its bottom left, and how its line of sight goes on.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 point)
    {
        Vector3 origin = Transform.Position;
        if (_isFlat)
        {
            origin += Transform.Right * (((point.X / Width * 2f) - 1f) * _flatSize * Aspect);
            origin += Transform.Up * (((point.Y / Height * 2f) - 1f) * _flatSize);
        }

        return (origin, ScreenToDirection(point));
    }

    /// <summary>Whether any of a sphere lies in the view. Something may stand before it.</summary>
    public bool Sees(Vector3 center, float radius) => new Frustum(GetToClip()).Sees(new Vector4(center, radius));

    /// <summary>Puts what it was told to show among what its present picture shows.</summary>
    internal void AddShown(DrawList list, View view)
    {
        foreach ((Mesh mesh, MeshPart part, Material material, Matrix4x4 place) in _shown)
        {
            list.AddOne(view, mesh, part, material, new Instance(place, new Vector4(1f, 1f, 1f, 0f)));
        }

        _shown.Clear();
    }

    /// <summary>From the world to the space of an eye that looks along z.</summary>
    internal static Matrix4x4 LookFrom(Vector3 eye, Vector3 right, Vector3 up, Vector3 ahead) => new(
        right.X, up.X, ahead.X, 0f,
        right.Y, up.Y, ahead.Y, 0f,
        right.Z, up.Z, ahead.Z, 0f,
        -Vector3.Dot(right, eye), -Vector3.Dot(up, eye), -Vector3.Dot(ahead, eye), 1f);

    /// <summary>From the world to the clip space of the drawing library, where depths go from −1 to 1.</summary>
    internal Matrix4x4 GetToClip()
    {
        Matrix4x4 toEye = LookFrom(Transform.Position, Transform.Right, Transform.Up, Transform.Forward);
        float depth = _far - _near;
        if (_isFlat)
        {
            return toEye * new Matrix4x4(
                1f / (_flatSize * Aspect), 0f, 0f, 0f,
                0f, 1f / _flatSize, 0f, 0f,
                0f, 0f, 2f / depth, 0f,
                0f, 0f, -(_far + _near) / depth, 1f);
        }

        float height = MathF.Tan(_fieldOfView * 0.5f * Angles.ToRadians);
        return toEye * new Matrix4x4(
            1f / (height * Aspect), 0f, 0f, 0f,
            0f, 1f / height, 0f, 0f,
            0f, 0f, (_far + _near) / depth, 1f,
            0f, 0f, -2f * _far * _near / depth, 0f);
    }

    /// <summary>How much larger things look than at an angle of 60°.</summary>
    internal float GetSizeFactor() => _isFlat ? 1000f : 0.577f / MathF.Tan(_fieldOfView * 0.5f * Angles.ToRadians);

    protected internal override void OnEnabled()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.Cameras.Add(this);
        drawing.SortCameras();
    }

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Cameras.Remove(this);
}
