using Emberwold.Engine;

namespace Emberwold;

/// <summary>Wobbles when it is touched.</summary>
public sealed class TouchReactable : Component, IPointerDown
{
    public void OnPointerDown(PointerEvent pointer)
    {
        // The new wobble goes round the size at which the last one ends.
        Tweens.Complete(Transform);
        Tweens.ShakeScale(Transform, seconds: 0.5f, strength: 0.1f, jolts: 10).OnRealTime();
    }
}
