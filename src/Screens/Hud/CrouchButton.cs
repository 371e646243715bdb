using Emberwold.Engine;

namespace Emberwold;

/// <summary>Crouches at one tap and stands up at the next: a finger that held the button couldn't turn the view.</summary>
public sealed class CrouchButton : Component
{
    private zt_Activity crouch = null!;
    private bool staysDown;

    protected override void OnStarted()
    {
        crouch = UIManager.Instance!.FPPlayer.Crouch;
        crouch.StopConditions += CanStandUp;
        Entity.Get<Button>()!.onClick.Add(Switch);
    }

    /// <summary>Tries again to stand up if there was no room. Death ends it without asking.</summary>
    protected override void OnFrame()
    {
        staysDown &= crouch.Active;
        if (!staysDown)
        {
            crouch.TryStop();
        }
    }

    protected override void OnDisabled() => staysDown = false;

    private bool CanStandUp() => !staysDown;

    private void Switch() => staysDown = !staysDown && (crouch.Active || crouch.TryStart());
}
