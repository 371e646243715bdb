using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has its rectangle fill the parent's when it starts, whatever numbers it came with. For makers of levels: see MenuYard.
/// </summary>
public sealed class NanRemover : Component
{
    protected override void OnStarted()
    {
        var rectangle = (RectTransform)Transform;
        rectangle.Fill();
        rectangle.AnchoredPosition3D = Vector3.Zero;
        rectangle.LocalScale = Vector3.One;
    }
}
