using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets players hear what they point at and press in windows and menus, through the source beside it.</summary>
public sealed class ControlSounds : Component
{
    [Authored] private AudioClip? pointed;
    [Authored] private AudioClip? pressed;

    /// <summary>For what can't be used now.</summary>
    [Authored] private AudioClip? refused;

    /// <summary>Several controls on one entity are one to the player.</summary>
    private int lastFrame;

    protected override void OnEnabled()
    {
        InterfaceSystem system = Entity.World.GetSystem<InterfaceSystem>();
        system.PointedAt += OnPointedAt;
        system.Pressed += OnPressed;
    }

    protected override void OnDisabled()
    {
        InterfaceSystem system = Entity.World.GetSystem<InterfaceSystem>();
        system.PointedAt -= OnPointedAt;
        system.Pressed -= OnPressed;
    }

    private void OnPointedAt(Control control)
    {
        if (control.Reacts)
        {
            Play(control, pointed);
        }
    }

    private void OnPressed(Control control) => Play(control, control.Reacts ? pressed : refused);

    private void Play(Control control, AudioClip? clip)
    {
        if (lastFrame != Time.FrameNumber && control is Button or Toggle or Slider or Dropdown or DropdownRow)
        {
            lastFrame = Time.FrameNumber;
            Entity.Get<AudioSource>()?.PlayOnce(clip);
        }
    }
}
