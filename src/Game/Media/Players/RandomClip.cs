using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays one of its clips on the source beside it whenever it is switched on.</summary>
public sealed class RandomClip : Component
{
    /// <summary>A load of shot strikes all at once. More of its pellets would add nothing but loudness.</summary>
    private const int MostPellets = 3;

    private static int lastFrame;
    private static int pellets;

    [Authored] private AudioClip[] clips = [];
    [Authored] private bool isPellet;

    protected override void OnEnabled()
    {
        if (isPellet)
        {
            pellets = Time.FrameNumber == lastFrame ? pellets + 1 : 1;
            lastFrame = Time.FrameNumber;
            if (pellets > MostPellets)
            {
                return;
            }
        }

        // Templates that others are made of have none.
        if (clips.Length > 0)
        {
            AudioSource source = Entity.Get<AudioSource>()!;
            source.Clip = clips[Chance.Effects.Below(clips.Length)];
            source.Play();
        }
    }
}
