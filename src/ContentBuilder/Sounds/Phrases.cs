/*
 * Composes three short phrases out of note lists and plays them on instruments computed here. For
 * each phrase the local function Phrase makes an empty track, lets the given action add its
 * instruments to it, and hands the result on with the echo of the mine. Strike, Bow and Pipe each
 * mix their notes into the track they are given and return nothing. Their notes are tuples of a
 * start in seconds, a half tone and then a force for Strike or a length in seconds for the other
 * two.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Short phrases in the menu's D minor for a dulcimer, a bowed string, a wooden pipe and a frame drum. Notes are half tones above
/// the D of 294 Hz.
/// </summary>
internal sealed class Phrases : SoundFamily
{
    protected override void AddAll()
    {
        Phrase("Dusk", -29f, 11f, track =>
        {
            Bow(track, 0.42f, 0f, (0f, -28, 5.5f), (5f, -21, 5.5f));
            Pipe(track, 0.42f, (0.6f, 7, 1.3f), (1.9f, 5, 0.5f), (2.4f, 3, 1.9f), (5f, 5, 0.9f), (5.9f, 3, 0.5f),
                (6.4f, -2, 0.7f), (7.1f, -5, 2.6f));
            Strike(track, 0.45f, (3.1f, -4, 0.5f), (3.6f, 3, 0.5f), (4.1f, 8, 0.5f), (8.4f, -9, 0.5f), (8.9f, 3, 0.45f),
                (9.4f, 5, 0.4f));
        });
        Phrase("Danger", -26f, 8f, track =>
        {
            // The bows enter one after another, and the first two are only a half tone apart, 73.4
            // against 77.8 Hz, which makes them grind.
            Bow(track, 0.5f, 9.5f, (0f, -24, 7.6f));
            Bow(track, 0.42f, 11f, (1.5f, -23, 6.2f));
            Bow(track, 0.2f, 8f, (3f, -18, 4.6f));
            Pipe(track, 0.06f, (3.6f, 18, 3.6f));
            var skin = new Ringer(new(73f, 0.45f, 1f), new(117f, 0.3f, 0.55f), new(156f, 0.22f, 0.35f), new(214f, 0.15f, 0.2f));
            for (int i = 0; i < 9; i++)
            {
                // Beats come in pairs 0.28 s apart, a pair every 0.82 s. Over nine pairs the first
                // beat grows from 0.16 to 0.56.
                track.Mix(skin.Strike(3.5f, 0.5f, i), 0.4f + (0.82f * i), 0.16f + (0.05f * i))
                    .Mix(skin.Strike(3.5f, 0.5f, i + 20), 0.68f + (0.82f * i), 0.09f + (0.03f * i));
            }
        });
        Phrase("Relief", -28f, 9f, track =>
        {
            // From 4 s on the harmony turns to major: half tones 4 and -8 are both F sharp.
            Bow(track, 0.42f, 0f, (0f, -24, 4.4f), (4f, -24, 4.6f));
            Bow(track, 0.26f, 0f, (0f, -7, 2.2f), (2f, -5, 2.4f), (4f, -8, 4.6f));
            Strike(track, 0.6f, (0.2f, 0, 0.8f), (0.7f, 5, 0.75f), (1.2f, 10, 0.85f), (2.2f, 9, 0.7f), (2.7f, 7, 0.7f),
                (4.1f, 4, 1f), (4.12f, -8, 0.5f),
                (4.7f, 7, 0.6f), (5.3f, 12, 0.7f));
            Pipe(track, 0.22f, (4.4f, 7, 0.8f), (5.2f, 4, 2.4f));
        });

        void Phrase(string name, float loudness, float length, Action<Track> play) =>
            AddIn(Echoes.Mine, 0.32f, $"Music/{name}", loudness, () =>
        {
            var track = new Track(length);
            play(track);
            return track.Full();
        }, 2f);
    }

    private static float GetTone(int note) => 293.66f * MathF.Pow(2f, note / 12f);

    /// <summary>Two strings a note, 2 cents apart, under a small hammer of felt.</summary>
    private static void Strike(Track track, float gain, params ReadOnlySpan<(float At, int Note, float Force)> notes)
    {
        foreach ((float at, int note, float force) in notes)
        {
            float tone = GetTone(note);
            var tones = new Overtone[22];
            for (int i = 0; i < tones.Length; i++)
            {
                // Neighbouring entries are the same partial on the two strings, so 22 entries make
                // 11 partials. The root stretches the upper ones as stiff wire does: the eleventh
                // is 1.5% sharp.
                int part = (i / 2) + 1;
                float frequency = tone * part * MathF.Sqrt(1f + (0.00025f * part * part)) * (i % 2 == 0 ? 1f : 1.0012f);
                // Lower notes ring longer, by 1.41 for an octave. The sine nearly silences
                // partials 8 and 9, as a hammer does that hits near a node. Force also brightens:
                // the tenth partial has a gain factor of 0.126 at force 1 but 0.063 at 0.4.
                tones[i] = new Overtone(frequency, 3.4f / (1f + (0.42f * part)) * MathF.Sqrt(293f / tone)
                    * (i % 2 == 0 ? 1f : 0.85f),
                    MathF.Abs(MathF.Sin(part * MathF.PI / 8.6f)) / MathF.Pow(part, 1.4f - (0.5f * force)));
            }

            track.Mix(new Ringer(tones).Strike(0.9f, 3.2f, note + 60)
                .Mix(Ringer.Board(5, 1.3f).Strike(0.8f, 0.08f, note + 50), 0f, 0.12f), at, gain * force);
        }
    }

    /// <summary>The bow catches and lets go, over a wooden box. A tremble shakes it so many times a second.</summary>
    private static void Bow(Track track, float gain, float tremble, params ReadOnlySpan<(float At, int Note, float Length)> notes)
    {
        foreach ((float at, int note, float length) in notes)
        {
            float tone = GetTone(note), phase = 0f, drift = 0f;
            // The start time is part of the seed, so a repeated note differs: -24 at 0 s takes 75,
            // at 4 s it takes 115.
            var noise = new Noise(note + 99 + (int)(10f * at));
            float Swell(float t) => Waves.Hump(MathF.Pow(t / length, 0.8f), 1f, 0.9f);
            Track strings = new Track(length).Add(t =>
            {
                drift = (0.9996f * drift) + (0.00012f * noise.Signed());
                // Phase is summed sample by sample because the pitch keeps moving; multiplying
                // time by a changing pitch would make it jump. The vibrato reaches its full 0.32%
                // after 1.25 s.
                phase += tone * (1f + drift + (0.0032f * MathF.Min(1f, 0.8f * t) * MathF.Sin(t * 5.1f * MathF.Tau))) / Track.Rate;
                float shaken = tremble > 0f ? 1f - (0.175f * (1f + MathF.Sin(t * tremble * MathF.Tau))) : 1f;
                return ((phase % 1f) + (((1.0021f * phase) + 0.37f) % 1f) - 1f + (0.05f * noise.Signed())) * shaken;
            });
            // The box is taken from copies before the strings themselves are darkened by the low
            // pass below, so it still gets their upper tones.
            Track box = strings.Copy().BandPass(230f, 3f).Mix(strings.Copy().BandPass(480f, 2.5f), 0f, 0.7f)
                .Mix(strings.Copy().BandPass(1150f, 2f), 0f, 0.6f);
            track.Mix(strings.Filter(FilterKind.Low, t => (2.2f * tone) + (1300f * Swell(t)), 0.7f).Mix(box, 0f, 1.3f)
                .Shape(Swell).Full(), at, gain);
        }
    }

    private static void Pipe(Track track, float gain, params ReadOnlySpan<(float At, int Note, float Length)> notes)
    {
        foreach ((float at, int note, float length) in notes)
        {
            // Each note sounds 12% longer than written, so that it overlaps one that follows
            // directly.
            float tone = GetTone(note), sounds = 1.12f * length, phase = 0f;
            Track air = Waves.Hiss(sounds, note + 70).BandPass(2f * tone, 3f).Full().Gain(0.09f);
            track.Mix(air.Add(t =>
            {
                // The tone starts 1.8% flat and is within 0.1% after a tenth of a second, like a
                // pipe that starts to speak.
                phase += tone * (1f - (0.018f * MathF.Exp(-30f * t))
                    + (0.004f * MathF.Min(1f, 1.4f * t) * MathF.Sin(t * 4.7f * MathF.Tau))) / Track.Rate * MathF.Tau;
                return (0.8f * MathF.Sin(phase)) + (0.13f * MathF.Sin(2f * phase)) + (0.08f * MathF.Sin(3f * phase));
            }).Shape(t => MathF.Min(1f, t / 0.07f) * MathF.Pow(MathF.Max(0f, 1f - MathF.Pow(t / sounds, 5f)), 1.5f))
                .Full(), at, gain);
        }
    }
}
