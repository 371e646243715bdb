using Emberwold.Engine;

namespace Emberwold;

/// <content>Sounds of things that happen.</content>
public partial class AudioManager
{
    private const string NamedSounds = "Sounds/Items/";

    /// <summary>A sound by its name, at the player.</summary>
    public void PlaySound(string name) => PlaySound(Assets.Load<AudioClip>(NamedSounds + name));

    public void PlaySound(AudioClip? clip) => PlaySound(Player.Instance == null ? null : Player.Instance.Transform, clip);

    /// <summary>A sound that comes from somewhere and moves along with it.</summary>
    public void PlaySound(Transform? emitter, AudioClip? clip)
    {
        if (muteOn || emitter == null || clip == null)
        {
            return;
        }

        AudioSource source = new Entity("Sound", emitter!.Entity).Add<AudioSource>();
        source.PlayOnce(clip);
        Objects.Destroy(source.Entity, clip!.Length);
    }
}
