using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Draws the world at the end of each frame: first what the cameras see, then the overlays. Without a window it only keeps
/// account of what would be seen.
/// </summary>
public sealed partial class Drawing : WorldSystem
{
    private readonly List<IOverlay> _overlays = new();
    private Gpu? _gpu;
    private OverlayPainter? _painter;
    private float _renderScale = 1f;

    /// <summary>Softens the steps along edges.</summary>
    public bool SmoothEdges { get; set; } = true;

    /// <summary>Whether water bends what it mirrors; each camera asks when it begins to draw.</summary>
    public bool BendsReflections { get; set; } = true;

    /// <summary>All that no <see cref="EffectVolume"/> takes away.</summary>
    public PictureEffects Effects
    {
        get
        {
            PictureEffects effects = PictureEffects.All;
            foreach (EffectVolume volume in EffectVolumes)
            {
                effects &= ~volume.Off;
            }

            return effects;
        }
    }

    /// <summary>The share of the window's pixels that is drawn in each direction, for all cameras without a target of their own.</summary>
    public float RenderScale
    {
        get => _renderScale;
        set => _renderScale = Math.Clamp(value, 0.05f, 2f);
    }

    /// <summary>How much the picture may cost.</summary>
    public QualityPreset Quality { get; set; } = new();

    /// <summary>How much any shader may do; see <see cref="Material.MaximumShaderLevel"/>.</summary>
    public int MaximumShaderLevel { get; set; } = int.MaxValue;

    /// <summary>Colours for all materials that have none of that name.</summary>
    public Material Globals { get; } = new();

    protected internal override int Order => 100;

    internal Gpu? Gpu => _gpu;

    internal List<MeshGroup> Groups { get; } = new();

    internal List<Camera> Cameras { get; } = new();

    internal List<Light> Lights { get; } = new();

    internal List<Sky> Skies { get; } = new();

    internal List<LensFlare> Flares { get; } = new();

    internal List<ReflectionProbe> Probes { get; } = new();

    internal List<TerrainRenderer> Terrains { get; } = new();

    internal Skins Skins { get; } = new();

    internal List<Shelter> Shelters { get; } = new();

    internal List<BuiltUpArea> BuiltUpAreas { get; } = new();

    /// <summary>How often rooms have come or gone.</summary>
    internal int RoomChangeCount { get; private set; }

    internal List<EffectVolume> EffectVolumes { get; } = new();

    /// <summary>Those that somebody wants to hear from when they come into view or leave it.</summary>
    internal List<Renderer> WatchedRenderers { get; } = new();

    /// <summary>Later ones are drawn over earlier ones.</summary>
    public void AddOverlay(IOverlay overlay) => _overlays.Add(overlay);

    public void RemoveOverlay(IOverlay overlay) => _overlays.Remove(overlay);

    /// <summary>The picture in the window as it was drawn last; none where there is no window.</summary>
    public unsafe Texture? ReadWindow()
    {
        if (_gpu is not { } gpu)
        {
            return null;
        }

        int width = World.Window.Width;
        int height = World.Window.Height;
        int row = width * 4;
        var fromBottom = new byte[row * height];
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        fixed (byte* start = fromBottom)
        {
            gpu.Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }

        var pixels = new byte[fromBottom.Length];
        for (int y = 0; y < height; y++)
        {
            fromBottom.AsSpan((height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        }

        for (int alpha = 3; alpha < pixels.Length; alpha += 4)
        {
            pixels[alpha] = 255;
        }

        return new Texture(width, height, pixels);
    }

    /// <summary>Puts a renderer where the others with the same mesh and materials are.</summary>
    internal void Show(MeshRenderer renderer)
    {
        if (renderer.Mesh is not { } mesh || mesh == null || renderer.Group is not null)
        {
            return;
        }

        MeshGroup? group = mesh.Groups.Find(candidate => IsRight(candidate, renderer));
        if (group is null)
        {
            group = new MeshGroup(this, mesh, GetMaterials(renderer, mesh.Parts.Count), renderer.CastsShadow);
            mesh.Groups.Add(group);
            Groups.Add(group);
        }

        group.Add(renderer, World.Clock.FrameNumber);
        group.NoteChange(renderer.PlaceInGroup);
    }

    internal void Hide(MeshRenderer renderer)
    {
        if (renderer.Group is not { } group)
        {
            return;
        }

        group.NoteChange(renderer.PlaceInGroup);
        group.Remove(renderer);
        if (group.Count == 0)
        {
            group.Mesh.Groups.Remove(group);
            Groups.Remove(group);
        }
    }

    /// <summary>The room in which a place lies, and how much of the sky that takes from it, 0 to 1.</summary>
    internal Shelter? FindShelter(Vector3 place, out float skyLoss)
    {
        Shelter? found = null;
        skyLoss = 0f;
        foreach (Shelter shelter in Shelters)
        {
            float loss = shelter.GetLoss(place);
            if (loss > skyLoss)
            {
                (found, skyLoss) = (shelter, loss);
            }
        }

        return found;
    }

    /// <summary>How the room at a place tints what is in it, and in w how much it takes from the sky.</summary>
    internal Vector4 FindTint(Vector3 place)
    {
        Shelter? room = FindShelter(place, out float skyLoss);
        return new Vector4(room?.GetTint(skyLoss) ?? Vector3.One, skyLoss);
    }

    /// <summary>Has all that stands still look anew whether it has a roof above it.</summary>
    internal void RelightAll()
    {
        RoomChangeCount++;
        foreach (MeshGroup group in Groups)
        {
            group.ForgetPlaces();
        }
    }

    /// <summary>Adds a step to what every camera draws.</summary>
    internal void AddPass(DrawPass pass)
    {
        _passes.Add(pass);
        _passes.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    internal void SortCameras()
    {
        // Insertion sort keeps cameras of one order as they came.
        for (int i = 1; i < Cameras.Count; i++)
        {
            for (int k = i; k > 0 && Cameras[k].Order < Cameras[k - 1].Order; k--)
            {
                (Cameras[k], Cameras[k - 1]) = (Cameras[k - 1], Cameras[k]);
            }
        }
    }

    protected internal override void OnDraw()
    {
        _gpu?.Release();
        Billboards.Show();
        DrawCameras();
        if (_gpu is null)
        {
            return;
        }

        _painter!.Begin(World.Window.Width, World.Window.Height);
        foreach (IOverlay overlay in _overlays)
        {
            overlay.Draw(_painter);
        }

        _painter.End();
    }

    protected override void OnAttached()
    {
        _particles = World.GetSystem<ParticleSystem>();
        if (World.Window.Gl is { } gl)
        {
            Prepare(gl);
        }
    }

    internal static Material GetMaterial(Renderer renderer, int part)
    {
        Material? material = renderer.GetMaterial(part);
        return material == null ? Material.Plain : material!;
    }

    private static bool IsRight(MeshGroup group, MeshRenderer renderer)
    {
        if (group.CastsShadow != renderer.CastsShadow)
        {
            return false;
        }

        for (int i = 0; i < group.Materials.Length; i++)
        {
            if (!ReferenceEquals(group.Materials[i], GetMaterial(renderer, i)))
            {
                return false;
            }
        }

        return true;
    }
}
