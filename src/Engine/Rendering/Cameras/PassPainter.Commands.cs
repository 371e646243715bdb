/*
 * Plays the steps of a command buffer, in order, against the camera's picture and numbered
 * temporary targets. Run keeps the current target in a local that starts as the picture, so Begin
 * must have set that first. Temporaries come from a list of free targets and go back to it on
 * release or when Run ends, which spares making new ones for each run.
 */
using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <content>The steps of a <see cref="CommandBuffer"/>.</content>
public sealed partial class PassPainter
{
    /// <summary>
    /// Indexed by a blit's pass, so only 0 to 3 are valid; the strings are ready-made to avoid
    /// building one for each blit.
    /// </summary>
    private static readonly string[] s_passes = ["PASS=0", "PASS=1", "PASS=2", "PASS=3"];

    private readonly Dictionary<int, DrawTarget> _temporaries = new();
    /// <summary>
    /// Set by SetTexture and bound by later blits with a material; forgotten when Run ends.
    /// </summary>
    private readonly Dictionary<string, uint> _textures = new();
    /// <summary>
    /// Ordered by when they came back, the latest last; TakeTemporary relies on that.
    /// </summary>
    private readonly List<DrawTarget> _free = new();

    internal void Run(ReadOnlySpan<DrawCommand> commands)
    {
        DrawTarget target = _picture!;
        foreach (ref readonly DrawCommand command in commands)
        {
            switch (command.Kind)
            {
                case DrawCommandKind.TakeTemporary:
                    _temporaries[command.Target] = TakeTemporary(command.Width, command.Height);
                    // Making or resizing a target works on its own frame, so the current one has
                    // to be bound again.
                    Use(target);
                    break;
                case DrawCommandKind.ReleaseTemporary:
                    ReleaseTemporary(command.Target);
                    break;
                case DrawCommandKind.UseTarget:
                    target = Find(command.Target);
                    UseWithDepths(target);
                    break;
                case DrawCommandKind.Clear:
                    _context.Gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
                    break;
                case DrawCommandKind.ClearDepths:
                    _context.Gpu.Gl.Clear(ClearBufferMask.DepthBufferBit);
                    break;
                case DrawCommandKind.Blit:
                    Blit(Find(command.Source), Find(command.Target), command.Material, command.Pass);
                    // A blit leaves its own frames bound; without this, later draws and clears
                    // would miss the current target.
                    UseWithDepths(target);
                    break;
                case DrawCommandKind.Draw:
                    Draw(command.Renderer!, command.Part, command.Material);
                    break;
                case DrawCommandKind.SetColor:
                    _drawing.Globals.SetColor(command.Name!, Color.FromVector(command.Value));
                    break;
                case DrawCommandKind.SetTexture:
                    _textures[command.Name!] = Find(command.Source).Result;
                    break;
            }
        }

        // What the commands didn't release returns here, so numbers mean nothing from one run to
        // the next.
        foreach (DrawTarget left in _temporaries.Values)
        {
            _free.Add(left);
        }

        _temporaries.Clear();
        _textures.Clear();
    }

    /// <summary>
    /// Without a material the thing keeps its own look: skinned bodies take their own path, others
    /// use the material of that part.
    /// </summary>
    private void Draw(Renderer renderer, int part, Material? material)
    {
        if (material is null && renderer is SkinnedMeshRenderer body)
        {
            DrawBody(body, part);
            return;
        }

        Draw(renderer, material ?? Drawing.GetMaterial(renderer, part), part);
    }

    /// <summary>
    /// A number that was not taken, or was already released, throws.
    /// </summary>
    private DrawTarget Find(int number) => number == CommandBuffer.CameraTarget ? _picture! : _temporaries[number];

    /// <summary>One of the right size, if there is any; else the one that nobody has needed for longest changes its size.</summary>
    private DrawTarget TakeTemporary(int width, int height)
    {
        // With 12 or more free and none that fits, the earliest returned of the same orientation
        // is resized. If none has that orientation, a new one is made all the same, so this is no
        // hard limit.
        const int Most = 12;
        bool isUpsideDown = _picture!.IsUpsideDown;
        int found = _free.FindLastIndex(free => free.Width == width && free.Height == height && free.IsUpsideDown == isUpsideDown);
        if (found < 0 && _free.Count >= Most)
        {
            found = _free.FindIndex(free => free.IsUpsideDown == isUpsideDown);
        }

        DrawTarget target = found < 0 ? new DrawTarget(_context.Gpu, isUpsideDown) : _free[found];
        if (found >= 0)
        {
            _free.RemoveAt(found);
        }

        // Does nothing when the size already fits, so old pixels stay until a command clears or
        // covers them.
        target.Resize(width, height);
        return target;
    }

    private void ReleaseTemporary(int number)
    {
        if (_temporaries.Remove(number, out DrawTarget? target))
        {
            _free.Add(target);
        }
    }

    /// <summary>Shaders can compare with the picture's depths, except while they draw into it.</summary>
    private void UseWithDepths(DrawTarget target)
    {
        if (target == _picture)
        {
            UsePicture();
            return;
        }

        Use(target);
        BindSceneDepth();
    }

    private void Blit(DrawTarget source, DrawTarget target, Material? material, int pass)
    {
        // A plain copy runs no shader, so the pass and the set textures play no part.
        if (material is null)
        {
            source.CopyTo(target);
            return;
        }

        // Binds the frame only, leaving the view's values as they are, unlike Use of this class.
        target.Use();
        GpuProgram program = BeginCover(material, s_passes[pass]);
        program.Bind(Material.MainTexture, source.Result);
        foreach ((string name, uint texture) in _textures)
        {
            program.Bind(name, texture);
        }

        Cover();
    }
}
