using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Whatever was thrown is heard when it strikes something, on the source beside it.</summary>
public sealed class BounceSound : Component
{
    /// <summary>Metres a second; what comes down more slowly is at rest.</summary>
    private const float Slowest = 1.5f;
    private const float Loudest = 8f;

    /// <summary>The same, into what it strikes: a thing that rolls makes no such noise.</summary>
    private const float Softest = 0.7f;

    [Authored] private AudioClip? clip;

    protected override void OnContact(in Contact contact)
    {
        float speed = contact.RelativeVelocity.Length();
        bool isBlow = MathF.Abs(Vector3.Dot(contact.RelativeVelocity, contact.Normal)) > Softest;
        if (isBlow && speed > Slowest && Entity.Get<AudioSource>() is { } source)
        {
            source.Pitch = Chance.Effects.Between(0.93f, 1.07f);
            source.PlayOnce(clip, float.Min(1f, speed / Loudest));
        }
    }
}
