using System;

namespace Emberwold.ContentBuilder;

/// <summary>What people say and cry, as one hears it among trees.</summary>
internal abstract class VoiceFamily : SoundFamily
{
    /// <summary>Each line is said with its own chance: the seed follows from its number.</summary>
    protected void AddLines(
        Speaker who, ReadOnlySpan<(string Name, string Text, float Effort, float Loudness)> lines, Func<int, int> getSeed)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            (string name, string text, float effort, float loudness) = lines[i];
            int seed = getSeed(i);
            AddVoice(who, name, loudness, () => Speech.Say(who, text, effort, seed));
        }
    }

    protected void AddVoice(Speaker who, string name, float loudness, Func<Track> recipe)
    {
        AddIn(Echoes.Wood, 0.3f, $"Voices/{who.Name}/{name}", loudness, () => recipe().HighPass(75f), 0.25f);
    }
}
