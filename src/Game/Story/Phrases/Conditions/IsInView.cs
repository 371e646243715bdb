using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// The player looks towards an object of the level, as big as a person, whether it is switched on or not. Walls don't count, and
/// what isn't in the level isn't in view.
/// </summary>
[Phrase("{target} is in view", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsInView : Condition
{
    private const float HalfHeight = 1f;

    [Authored] private SceneObjectReference target = new();
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied => IsSeen != invert;

    private bool IsSeen => target.Object.IfExists() is { } place
        && CameraExtention.GetDisabledMainCamera().IfExists() is { } camera
        && camera.Sees(place.Transform.Position + new Vector3(0f, HalfHeight, 0f), HalfHeight);
}
