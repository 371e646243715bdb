using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// Steps that are written down once and drawn whenever the camera comes to them; see <see cref="Camera.AddPass"/>. Besides the
/// camera's picture they can draw into temporary ones, which have numbers from 1 on. Without any steps nothing changes.
/// </summary>
public sealed class CommandBuffer(string name, PassMoment moment) : CameraPass
{
    /// <summary>The picture that the camera draws.</summary>
    public const int CameraTarget = 0;

    private readonly List<DrawCommand> _commands = new();

    public string Name => name;

    public override PassMoment Moment => moment;

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(_commands);

    /// <summary>Forgets all steps.</summary>
    public void Clear() => _commands.Clear();

    /// <summary>A picture to draw into and to read from, with depths of its own. Its content is what somebody left in it.</summary>
    public void TakeTemporary(int target, int width, int height)
    {
        _commands.Add(new DrawCommand(DrawCommandKind.TakeTemporary, target) { Width = width, Height = height });
    }

    public void ReleaseTemporary(int target) => _commands.Add(new DrawCommand(DrawCommandKind.ReleaseTemporary, target));

    /// <summary>From now on things are drawn there.</summary>
    public void UseTarget(int target) => _commands.Add(new DrawCommand(DrawCommandKind.UseTarget, target));

    /// <summary>Empties the target in use: nothing in it, and nothing near.</summary>
    public void ClearTarget() => _commands.Add(new DrawCommand(DrawCommandKind.Clear));

    /// <summary>What is in the target in use stays to be seen, but nothing that comes now is behind it.</summary>
    public void ClearDepths() => _commands.Add(new DrawCommand(DrawCommandKind.ClearDepths));

    /// <summary>
    /// Lays one picture over another, stretched. With a material, its shader finds the first one in "_MainTex". Things are drawn
    /// where they were before.
    /// </summary>
    public void Blit(int source, int target, Material? material = null, int pass = 0)
    {
        _commands.Add(new DrawCommand(DrawCommandKind.Blit, target) { Source = source, Material = material, Pass = pass });
    }

    /// <summary>Draws one part of a thing, if the camera sees it; without a material as it always looks.</summary>
    public void Draw(Renderer renderer, int part, Material? material = null)
    {
        _commands.Add(new DrawCommand(DrawCommandKind.Draw) { Renderer = renderer, Part = part, Material = material });
    }

    /// <summary>For all materials that don't have a colour of that name.</summary>
    public void SetColor(string property, Vector4 value)
    {
        _commands.Add(new DrawCommand(DrawCommandKind.SetColor) { Name = property, Value = value });
    }

    /// <summary>For all shaders of this buffer that look for a texture of that name.</summary>
    public void SetTexture(string property, int source)
    {
        _commands.Add(new DrawCommand(DrawCommandKind.SetTexture) { Name = property, Source = source });
    }

    public override void Draw(PassPainter painter) => painter.Run(Commands);
}
