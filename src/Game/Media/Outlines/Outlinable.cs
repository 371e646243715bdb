using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has every camera with an <see cref="Outliner"/> draw a soft halo round a thing, as long as this is on and some camera sees the
/// renderer beside it.
/// </summary>
public sealed class Outlinable : Component
{
    private const string Folder = "Outline/Materials/";

    private static readonly HashSet<Outlinable> activeOutlinables = new();
    private static Material? basicOutlineMaterial;
    private static Material? frontMask;
    private static Material? backMask;

    [Authored] private OutlineMask mask;
    [Authored] private Color outlineColor = new(0f, 1f, 0f);

    /// <summary>Draws the silhouette. Without one it is a copy of the usual one, of its own.</summary>
    [Authored] private Material? outlineMaterial;

    /// <summary>How far the halo spreads and how soft it is, for cameras that ask each thing.</summary>
    [Authored] private float dilateShift = 1f;

    /// <inheritdoc cref="dilateShift"/>
    [Authored] private float blurShift = 1f;

    /// <summary>What belongs to the body. Where none is named, all on and below this object does.</summary>
    [Authored] private List<Renderer> renderers = new();

    private Renderer? seen;
    private bool isOwnMaterial;

    /// <summary>Which part of a body has a halo, where something may stand before it.</summary>
    public enum OutlineMask
    {
        /// <summary>Everything that is outlined is marked, also through what hides it.</summary>
        None = 0,

        /// <summary>Only the parts that are seen.</summary>
        Front = 1,

        /// <summary>Only the parts that something hides.</summary>
        Back = 2,
    }

    public Color OutlineColor
    {
        get => outlineColor;
        set
        {
            outlineColor = value;
            UpdateColor();
        }
    }

    public OutlineMask Mask
    {
        get => mask;
        set
        {
            mask = value;
            UpdateMask();
        }
    }

    public float DilateShift => dilateShift;

    public float BlurShift => blurShift;

    public Material? OutlineMaterial => outlineMaterial.IfExists();

    public Material? MaskMaterial { get; private set; }

    /// <summary>All that are outlined now, in no particular order.</summary>
    public static void GetAllActiveOutlinables(List<Outlinable> list)
    {
        list.Clear();
        foreach (Outlinable outlinable in activeOutlinables)
        {
            list.Add(outlinable);
        }
    }

    public void GetRenderers(List<Renderer> list)
    {
        list.Clear();
        list.AddRange(renderers);
    }

    internal static Material? LoadMaterial(string name) => Assets.Load<Material>(Folder + name).IfExists();

    protected override void OnCreated()
    {
        basicOutlineMaterial = Keep(basicOutlineMaterial, "Outline");
        frontMask = Keep(frontMask, "Front mask");
        backMask = Keep(backMask, "Back mask");
        if (outlineMaterial == null && basicOutlineMaterial != null)
        {
            outlineMaterial = Objects.CopyAsset(basicOutlineMaterial!);
            isOwnMaterial = true;
        }

        if (renderers.Count == 0)
        {
            Entity.GetAllInChildren(renderers, includeInactive: true);
        }

        UpdateColor();
        UpdateMask();
        seen = Entity.Get<Renderer>();
        if (seen != null)
        {
            seen!.SeenChanged.Add(OnSeenChanged);
        }
    }

    protected override void OnEnabled() => activeOutlinables.Add(this);

    protected override void OnDisabled() => activeOutlinables.Remove(this);

    protected override void OnRemoved()
    {
        if (seen != null)
        {
            seen!.SeenChanged.Remove(OnSeenChanged);
        }

        if (isOwnMaterial)
        {
            Objects.Destroy(outlineMaterial);
        }
    }

    private static Material? Keep(Material? known, string name) => known == null ? LoadMaterial(name) : known;

    /// <summary>Follows whether the object is in view, unless its outline is switched off.</summary>
    private void OnSeenChanged(bool isSeen)
    {
        if (isSeen && ComponentEnabled && Entity.IsActive)
        {
            activeOutlinables.Add(this);
        }
        else
        {
            activeOutlinables.Remove(this);
        }
    }

    private void UpdateColor()
    {
        if (basicOutlineMaterial != null && outlineMaterial != null)
        {
            outlineMaterial!.Color = outlineColor;
        }
    }

    private void UpdateMask() => MaskMaterial = mask switch
    {
        OutlineMask.None => null,
        OutlineMask.Front => frontMask,
        OutlineMask.Back => backMask,
        _ => throw new InvalidOperationException($"There is no mask {mask}."),
    };
}
