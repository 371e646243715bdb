/*
 * Pairs an hour with a sky mood, which MoodCurve passes on without checking for null.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed class MoodTimeStamp : TimedParameterTimeStamp
{
    [Authored] private SkyMood? mood;

    public SkyMood? Mood => mood;
}
