using Emberwold.Engine;

namespace Emberwold;

/// <summary>Whatever was thrown is heard when it strikes something, on the source beside it.</summary>
public sealed class BounceSound : Component
{
    /// <summary>Metres a second; what comes down more slowly is at rest.</summary>
    private const float Slowest = 1.5f;
    private const float Loudest = 8f;

    [Authored] private AudioClip? clip;

    protected override void OnContact(in Contact contact)
    {
        float speed = contact.RelativeVelocity.Length();
        if (speed > Slowest && Entity.Get<AudioSource>() is { } source)
        {
            source.Pitch = Chance.Effects.Between(0.93f, 1.07f);
            source.PlayOnce(clip, float.Min(1f, speed / Loudest));
        }
    }
}
