using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Moves the picture over the surface beside it, as long as time goes on. For makers of levels: see TestYard.</summary>
public sealed class UVShifter : Component
{
    /// <summary>Widths and heights of the picture in a second.</summary>
    [Authored] private Vector2 shift;

    private Material? material;

    protected override void OnStarted() => material = Entity.Get<Renderer>()?.GetOwnMaterial();

    protected override void OnFrame()
    {
        // Whole pictures make no difference, and a number that grows for hours would lose its fine steps.
        var offset = new Vector2((float)(Time.Now * shift.X % 1.0), (float)(Time.Now * shift.Y % 1.0));
        material.IfExists()?.SetOffset(Material.MainTexture, offset);
    }
}
