using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets events switch the shadows of the light beside it.</summary>
public sealed class ShadowEnabler : Component
{
    public void Enable() => SetState(true);

    public void Disable() => SetState(false);

    private void SetState(bool state)
    {
        if (Entity.TryGet(out Light? light))
        {
            light.Shadows = state;
        }
    }
}
