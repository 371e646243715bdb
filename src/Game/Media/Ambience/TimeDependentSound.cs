using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Gives the audio sources on and below its entity their volume by the hour of the game's day.</summary>
public sealed class TimeDependentSound : Component
{
    /// <summary>Over the hours 0 to 24.</summary>
    [Authored] private Curve volumeOverTime = Curve.Linear(0f, 1f, 24f, 1f);

    private readonly List<AudioSource> sources = new();

    /// <summary>The level's clock, or none.</summary>
    private TimeCounter? clock;

    public void UpdateHandler()
    {
        if (clock == null)
        {
            return;
        }

        float volume = volumeOverTime.Evaluate((float)clock.NormalizedTimeOfDay * 24f);
        foreach (AudioSource source in sources)
        {
            if (source == null)
            {
                return;
            }

            source.Volume = volume;
        }
    }

    protected override void OnStarted()
    {
        clock = TimeCounter.Instance;
        Entity.GetAllInChildren(sources);
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);
}
