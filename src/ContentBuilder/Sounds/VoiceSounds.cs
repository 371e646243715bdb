namespace Emberwold.ContentBuilder;

/// <summary>
/// What people say, in the valley's own tongue, so that lines of different people fit together: maren friend, veth way, doro
/// iron, naa no, sola day, grav danger, keru fire, tolu eat, imi small, hai come, orvo wolf, resh run, bela good.
/// </summary>
internal sealed class VoiceSounds : VoiceFamily
{
    private static readonly (string Name, string Text, float Effort, float Loudness)[] s_lines =
    [
        ("Greeting1", "'oi, 'maren. 'sola 'bela.", 0.42f, -26f),
        ("Greeting2", "'hai 'maren, hai. 'tolu?", 0.4f, -26f),
        ("Warning1", "'naa. 'doro 'imi, 'naa 'veth.", 0.55f, -24f),
        ("Warning2", "'doro. 'doro 'naa!", 0.62f, -24f),
    ];

    protected override void AddAll()
    {
        foreach (Speaker who in (Speaker[])[Speaker.Ida, Speaker.Marek, Speaker.Berg, .. Speaker.Talkers])
        {
            AddLines(who, s_lines, static i => 7 * i);
        }

        foreach (Speaker who in (Speaker[])[Speaker.Ida, Speaker.Marek, Speaker.Berg])
        {
            AddVoice(who, "Laugh", -27f, () => Speech.Laugh(who, 5, 0.45f, 73));
            Variants(2, i => AddVoice(who, $"Pain{i}", -22f, () => who.Cry(0.28f + (0.07f * i), i)));
        }

        foreach (Speaker who in (Speaker[])[Speaker.Ida, Speaker.Marek])
        {
            AddVoice(who, "Death", -22f, () => who.Cry(1.05f, 9));
        }

        foreach (Speaker who in (Speaker[])[Speaker.Marek, Speaker.Berg])
        {
            AddVoice(who, "Joke", -26f, () =>
            {
                Track joke = Speech.Say(who, "'orvo hai, 'tolu 'keru, e 'maren: 'naa, 'naa 'imi.", 0.38f, 71);
                float told = joke.Length;
                return joke.Longer(told + 1.5f).Mix(Speech.Laugh(who, 6, 0.5f, 72), told - 0.05f, 0.85f);
            });
        }
    }
}
