using System.Numerics;

namespace Emberwold.Engine;

/// <summary>One step of a <see cref="CommandBuffer"/>; see there what each kind needs.</summary>
public readonly record struct DrawCommand(DrawCommandKind Kind, int Target = CommandBuffer.CameraTarget)
{
    /// <summary>What a blit reads.</summary>
    public int Source { get; init; }

    public int Width { get; init; }

    public int Height { get; init; }

    public Renderer? Renderer { get; init; }

    /// <summary>Of the thing's mesh.</summary>
    public int Part { get; init; }

    public Material? Material { get; init; }

    /// <summary>Which of the material's passes a blit uses: its shader finds the number in PASS.</summary>
    public int Pass { get; init; }

    /// <summary>Of a value that all materials see which don't have it themselves.</summary>
    public string? Name { get; init; }

    public Vector4 Value { get; init; }
}
