using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it draw a soft halo round each <see cref="Outlinable"/>: flat silhouettes, spread and blurred in a small
/// picture, without the bodies themselves. All things share these steps, so one more costs little.
/// </summary>
/// <remarks>
/// The silhouettes have a picture of their own from the start, so that of the camera needn't be put aside meanwhile. All sizes
/// follow the window, not the share of it that is drawn: a halo is as wide at any render scale.
/// </remarks>
public sealed class Outliner : Component
{
    private const int postprocessRT = 2;
    private const int secondaryPostprocessRT = 3;
    private const int copySurface = 4;
    private const int infoBuffer = 5;
    private const int secondaryInfoBuffer = 6;

    private const string InfoBuffer = "_InfoBuffer";
    private const string Direction = "_OutlinePostProcessDirection";

    private static readonly Func<Outlinable, bool> s_all = static _ => true;

    [Authored] private int blurIterations = 3;
    [Authored] private int dilateIterations = 2;

    /// <summary>Of the small pictures against the camera's, 0 to 1.</summary>
    [Authored] private float primaryRendererScale = 0.25f;
    [Authored] private float infoBufferScale = 0.25f;

    /// <summary>The widths of the steps, in points of the small pictures.</summary>
    [Authored] private float blurShift = 1f;

    /// <inheritdoc cref="blurShift"/>
    [Authored] private float dilateShift = 1f;

    /// <summary>Spreads, with a pass for each way to do it: see the shader.</summary>
    [Authored] private Material? outlinePostProcessMaterial;

    /// <summary>Lays the halo over the picture.</summary>
    [Authored] private Material? blitMaterial;

    /// <summary>Takes over the silhouettes.</summary>
    [Authored] private Material? basicBlitMaterial;

    /// <summary>Cuts the bodies out.</summary>
    [Authored] private Material? fillMaterial;

    /// <summary>Writes down the widths that each thing wants.</summary>
    [Authored] private Material? infoMaterial;

    /// <summary>Whether each thing says for itself how wide and soft its halo is.</summary>
    [Authored] private bool usingInfoBuffer;

    private readonly List<Outlinable> outlinables = new();
    private readonly List<Renderer> renderers = new();
    private readonly CommandBuffer basicBuffer = new("Outline", PassMoment.AfterAll);
    private Camera targetCamera = null!;

    public CommandBuffer Buffer => basicBuffer;

    public void SetScale(float value) => primaryRendererScale = Math.Clamp(value, 0f, 1f);

    /// <summary>Writes down anew how the things that are wanted get their halos; nothing where there are none.</summary>
    public void SetupBuffer(CommandBuffer buffer, Func<Outlinable, bool> predicate)
    {
        buffer.Clear();
        Outlinable.GetAllActiveOutlinables(outlinables);
        for (int i = outlinables.Count - 1; i >= 0; i--)
        {
            if (!predicate(outlinables[i]) || !IsSeen(outlinables[i]))
            {
                outlinables.RemoveAt(i);
            }
        }

        (int width, int height) = Scale(primaryRendererScale);
        if (outlinables.Count == 0 || width == 0 || height == 0)
        {
            return;
        }

        buffer.TakeTemporary(copySurface, targetCamera.Width, targetCamera.Height);
        buffer.UseTarget(copySurface);
        buffer.ClearTarget();
        foreach (Outlinable outlinable in outlinables)
        {
            Draw(buffer, outlinable, outlinable.MaskMaterial, outlinable.OutlineMaterial);
        }

        bool hasInfo = usingInfoBuffer && WriteInfo(buffer);
        buffer.TakeTemporary(postprocessRT, width, height);
        buffer.TakeTemporary(secondaryPostprocessRT, width, height);
        buffer.Blit(copySurface, postprocessRT, basicBlitMaterial);
        (int first, int second) = (postprocessRT, secondaryPostprocessRT);
        Vector2 point = Vector2.One / new Vector2(width, height);
        Postprocess(buffer, point * dilateShift, dilateIterations, ref first, ref second, hasInfo ? 3 : 1);
        Postprocess(buffer, point * blurShift, blurIterations, ref first, ref second, hasInfo ? 2 : 0);
        buffer.Blit(first, copySurface);
        buffer.ReleaseTemporary(postprocessRT);
        buffer.ReleaseTemporary(secondaryPostprocessRT);
        buffer.UseTarget(copySurface);
        foreach (Outlinable outlinable in outlinables)
        {
            Draw(buffer, outlinable, null, fillMaterial);
        }

        buffer.UseTarget(CommandBuffer.CameraTarget);
        buffer.Blit(copySurface, CommandBuffer.CameraTarget, blitMaterial);
        buffer.ReleaseTemporary(copySurface);
        if (hasInfo)
        {
            buffer.ReleaseTemporary(infoBuffer);
            buffer.ReleaseTemporary(secondaryInfoBuffer);
        }
    }

    protected override void OnCreated()
    {
        targetCamera = Entity.Get<Camera>()!;
        targetCamera.AddPass(basicBuffer);
        outlinePostProcessMaterial = Choose(outlinePostProcessMaterial, "Outline postprocess");
        blitMaterial = Choose(blitMaterial, "Blit material");
        basicBlitMaterial = Choose(basicBlitMaterial, "Basic blit");
        fillMaterial = Choose(fillMaterial, "Blank body");
        infoMaterial = Choose(infoMaterial, "Info writer");
    }

    protected override void OnLate() => SetupBuffer(basicBuffer, s_all);

    /// <summary>The camera keeps the steps, but there are none.</summary>
    protected override void OnDisabled() => basicBuffer.Clear();

    private static Material? Choose(Material? own, string usual) => own == null ? Outlinable.LoadMaterial(usual) : own;

    /// <summary>To and fro between two pictures, along and up in turn. Afterwards the first one has the result.</summary>
    private void Postprocess(CommandBuffer buffer, Vector2 step, int iterations, ref int first, ref int second, int pass)
    {
        for (int i = 0; i < iterations * 2; i++)
        {
            buffer.SetColor(Direction, i % 2 == 0 ? new Vector4(step.X, 0f, 0f, 0f) : new Vector4(0f, step.Y, 0f, 0f));
            buffer.Blit(first, second, outlinePostProcessMaterial, pass);
            (first, second) = (second, first);
        }
    }

    private bool WriteInfo(CommandBuffer buffer)
    {
        (int width, int height) = Scale(infoBufferScale);
        if (width == 0 || height == 0)
        {
            return false;
        }

        buffer.TakeTemporary(infoBuffer, width, height);
        buffer.UseTarget(infoBuffer);
        buffer.ClearTarget();
        foreach (Outlinable outlinable in outlinables)
        {
            buffer.SetColor(Material.MainColor, new Vector4(outlinable.BlurShift, outlinable.DilateShift, 0f, 0f));
            Draw(buffer, outlinable, null, infoMaterial);
        }

        // Whatever has no colour of its own is white again.
        buffer.SetColor(Material.MainColor, Vector4.One);
        buffer.TakeTemporary(secondaryInfoBuffer, width, height);
        (int first, int second) = (infoBuffer, secondaryInfoBuffer);
        Vector2 point = Vector2.One / new Vector2(width, height);
        Postprocess(buffer, point, blurIterations + dilateIterations, ref first, ref second, 1);
        buffer.SetTexture(InfoBuffer, first);
        return true;
    }

    private (int Width, int Height) Scale(float scale) => ((int)(targetCamera.Width * scale), (int)(targetCamera.Height * scale));

    /// <summary>Its marker may lie elsewhere than what it outlines.</summary>
    private bool IsSeen(Outlinable outlinable)
    {
        outlinable.GetRenderers(renderers);
        return renderers.Exists(static renderer => renderer != null && renderer.IsVisible);
    }

    private void Draw(CommandBuffer buffer, Outlinable outlinable, Material? mask, Material? material)
    {
        outlinable.GetRenderers(renderers);
        foreach (Renderer renderer in renderers)
        {
            if (renderer == null)
            {
                continue;
            }

            for (int part = 0; part < renderer.PartCount; part++)
            {
                if (mask != null)
                {
                    buffer.Draw(renderer, part, mask!);
                }

                if (material != null)
                {
                    buffer.Draw(renderer, part, material!);
                }
            }
        }
    }
}
