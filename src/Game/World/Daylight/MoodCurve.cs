using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the sky does beside what has a curve of its own: clouds, the glow round the sun, how the picture is developed.
/// </summary>
public sealed class MoodCurve : ParameterCurve
{
    [Authored] private List<MoodTimeStamp> moods = new();

    /// <summary>Has a sky take on the mood of a time of day, 0 to 1.</summary>
    public void Show(SkyMood present, double time)
    {
        if (!Prepare(moods))
        {
            return;
        }

        State state = GetForTime(time, moods);
        present.SetBetween(moods[state.FirstIndex].Mood!, moods[state.SecondIndex].Mood!, state.Ratio);
    }
}
