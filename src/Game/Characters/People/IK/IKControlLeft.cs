using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside an animator: the left hand lies on something, and the head turns to something. For makers of levels: see BodyYard.
/// </summary>
public sealed class IKControlLeft : IKControl
{
    [Authored] private Transform? leftHandObj;

    protected override Transform? Held => leftHandObj;

    protected override Limb Hand => Limb.LeftHand;
}
