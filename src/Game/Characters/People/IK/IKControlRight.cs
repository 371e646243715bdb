using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside an animator: the right hand lies on something, and the head turns to something. For makers of levels: see BodyYard.
/// </summary>
public sealed class IKControlRight : IKControl
{
    [Authored] private Transform? rightHandObj;

    protected override Transform? Held => rightHandObj;

    protected override Limb Hand => Limb.RightHand;
}
