namespace Emberwold.ContentBuilder;

/// <summary>
/// What people shout in a fight, in the tongue of <see cref="VoiceSounds"/>. They call danger, hide behind iron, run out of it, and
/// worry about the soup.
/// </summary>
internal sealed class FightVoices : VoiceFamily
{
    private static readonly (string Name, string Text, float Effort, float Loudness)[] s_lines =
    [
        ("Spotted1", "'grav! 'hai, 'hai!", 0.95f, -18f),
        ("Spotted2", "'maren 'naa! 'veth!", 0.92f, -18f),
        ("Spotted3", "'grav! 'tolu, 'tolu!", 0.97f, -18f),
        ("Cover1", "'keru! 'naa 'veth!", 0.85f, -20f),
        ("Cover2", "'bela 'doro, 'bela!", 0.78f, -20f),
        ("Suppressed1", "'naa, 'naa! 'doro!", 0.9f, -20f),
        ("Suppressed2", "'grav, 'grav!", 0.94f, -19f),
        ("Reload1", "'imi! 'doro 'imi!", 0.78f, -20f),
        ("Reload2", "'doro 'naa! 'sola!", 0.82f, -20f),
        ("Warning1", "'naa. 'doro 'imi, 'naa 'veth.", 0.55f, -24f),
        ("Warning2", "'doro. 'doro 'naa!", 0.62f, -23f),
        ("Waiting", "'maren? 'hai 'imi.", 0.45f, -26f),
    ];

    protected override void AddAll()
    {
        foreach (Speaker who in Speaker.Fighters)
        {
            AddLines(who, s_lines, static i => 11 * (i + 1));
            Variants(3, i => AddVoice(who, $"Pain{i}", -21f, () => who.Cry(0.26f + (0.07f * i), i + 3)));
            Variants(2, i => AddVoice(who, $"Death{i}", -21f, () => who.Cry(0.8f + (0.3f * i), i + 8)));
        }
    }
}
