/*
 * Turns text, or a count of laughs, into one track of a speaker's voice. Say and Laugh each make a
 * private instance, lay timed mouth positions in _moments while the clock _at moves on, and close
 * with a rest. Read does this for text, letter by letter, and consonants with air also leave noise
 * in _hisses. Sound must come last: it takes its length from the final moment, lets Follow turn
 * the moments into smooth curves, drives a Throat with them and mixes the noise on top.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Says texts of the valley's own tongue. A letter is a sound; ' gives the next syllable weight, a comma and a full stop are
/// pauses, ? lifts the end and ! presses it.
/// </summary>
internal sealed class Speech
{
    private const string Pauses = ",.?!";

    /// <summary>Seconds between two points of the smoothed curves.</summary>
    private const float Step = 0.002f;

    private readonly Speaker _who;
    private readonly float _effort;
    private readonly int _seed;
    /// <summary>
    /// Timing, melody and shaking draw from this one row, so an extra draw anywhere changes what
    /// comes after it in the same sentence.
    /// </summary>
    private readonly Noise _noise;
    /// <summary>
    /// Begins with a rest, so that Follow has a left neighbour for the first sound and AddConsonant
    /// has a tune to take over.
    /// </summary>
    private readonly List<MouthMoment> _moments = [MouthMoment.Rest(0f)];
    private readonly List<(float At, Track Air)> _hisses = new();
    private float _at = 0.05f;

    private Speech(Speaker who, float effort, int seed)
    {
        _who = who;
        _effort = effort;
        // The pitch goes in so that speakers given the same seed still differ: with seed 1, Ida
        // gets 189 and Marek 99.
        _seed = seed + (int)who.Pitch;
        _noise = new Noise(_seed * 57);
    }

    /// <summary>0.2 murmurs, 0.4 talks, 0.95 shouts.</summary>
    public static Track Say(Speaker who, string text, float effort, int seed, bool whispers = false)
    {
        var speech = new Speech(who, effort, seed);
        speech.Read(text);
        // The time of this last moment is the length of the track, so it leaves 0.12 s for the
        // final sound to close.
        speech._moments.Add(MouthMoment.Rest(speech._at + 0.12f, 0.9f));
        return speech.Sound(whispers);
    }

    /// <summary>The same breath thrown out some five times a second, each time lower and weaker.</summary>
    public static Track Laugh(Speaker who, int count, float effort, int seed)
    {
        var speech = new Speech(who, effort, seed);
        for (int i = 0; i < count; i++)
        {
            // With a count of 3, spent is 0, 0.33 and 0.67, so force goes 1, 0.8, 0.6 and tune
            // about 1.4, 1.22, 1.03.
            float spent = (float)i / count, force = 1f - (0.6f * spent),
                tune = (1.4f - (0.55f * spent)) * speech._noise.Between(0.95f, 1.05f);
            foreach ((float after, float voice, float breath, float bend) in (ReadOnlySpan<(float, float, float, float)>)
                [(0f, 0f, 0.14f, 1f), (0.045f, 0.9f, 0.05f, 1.05f), (0.1f, 0.6f, 0.05f, 0.92f), (0.145f, 0f, 0.04f, 0.85f)])
            {
                speech._moments.Add(new(speech._at + after, 640f, 1330f, 2500f, voice * force, breath * force, tune * bend));
            }

            // At least 0.186 s, so the next breath starts after the last moment of this one at
            // 0.145 s.
            speech._at += 0.2f * (1f + (0.05f * i)) * speech._noise.Between(0.93f, 1.07f);
        }

        speech._moments.Add(MouthMoment.Rest(speech._at + 0.1f, 0.8f));
        return speech.Sound(whispers: false);
    }

    /// <summary>
    /// Null means "not a vowel", and Read relies on that to sort letters. Spaces and capitals are
    /// in neither table, so they are passed over and take no time.
    /// </summary>
    private static Vowel? FindVowel(char letter) => letter switch
    {
        'a' => new(720f, 1240f, 2520f, 0.118f, 1f),
        'e' => new(500f, 1780f, 2520f, 0.104f, 0.85f),
        'i' => new(300f, 2240f, 2950f, 0.092f, 0.62f),
        'o' => new(490f, 880f, 2450f, 0.112f, 0.85f),
        'u' => new(325f, 760f, 2300f, 0.098f, 0.62f),
        'y' => new(480f, 1420f, 2450f, 0.066f, 0.6f),
        _ => null,
    };

    private static Consonant? FindConsonant(char letter) => letter switch
    {
        'm' => new(260f, 950f, 2150f, 0.42f, 0f, 0f, 0f, 0.07f),
        'n' => new(260f, 1600f, 2550f, 0.42f, 0f, 0f, 0f, 0.062f),
        'l' => new(340f, 1150f, 2700f, 0.55f, 0f, 0f, 0f, 0.058f),
        'r' => new(450f, 1320f, 1950f, 0.5f, 0.02f, 1200f, 3000f, 0.066f),
        'v' => new(290f, 1050f, 2200f, 0.4f, 0.035f, 1500f, 7000f, 0.058f),
        'j' => new(290f, 2150f, 2900f, 0.55f, 0f, 0f, 0f, 0.052f),
        's' => new(300f, 1650f, 2600f, 0f, 0.2f, 4300f, 9500f, 0.088f),
        'c' => new(300f, 1800f, 2500f, 0f, 0.22f, 2100f, 5600f, 0.092f),
        'h' => new(480f, 1400f, 2450f, 0f, 0.12f, 600f, 3800f, 0.06f),
        'b' => new(220f, 850f, 2150f, 0.16f, 0.1f, 500f, 1500f, 0.062f),
        'd' => new(220f, 1700f, 2650f, 0.16f, 0.1f, 3000f, 6500f, 0.056f),
        'g' => new(220f, 1900f, 2200f, 0.16f, 0.1f, 1300f, 3000f, 0.062f),
        't' => new(220f, 1700f, 2650f, 0f, 0.22f, 3200f, 7500f, 0.08f),
        'k' => new(220f, 1900f, 2200f, 0f, 0.22f, 1300f, 3400f, 0.086f),
        _ => null,
    };

    private void Read(string text)
    {
        float slow = 4.3f / _who.Pace * (_effort > 0.7f ? 1.05f : 1f);
        // Can be 0, but it divides only when a vowel has been found. Three single vowels are said
        // at 0, 0.33 and 0.67 of the way.
        int vowels = text.Count(letter => FindVowel(letter) is not null), spoken = 0;
        bool hasWeight = false;
        for (int i = 0; i < text.Length; i++)
        {
            if (FindVowel(text[i]) is not null)
            {
                string rest = text[(i + 1)..];
                int next = rest.TakeWhile(letter => FindVowel(letter) is null && !Pauses.Contains(letter)).Count();
                // A space if another vowel comes before the next pause, otherwise that pause, or a
                // full stop where the text runs out. In "mano?" the a gets a space and the o gets
                // the question mark.
                char end = next < rest.Length && FindVowel(rest[next]) is not null ? ' ' : next < rest.Length ? rest[next] : '.';
                // A doubled letter is one long vowel, so its second half is skipped below. Of
                // three in a row, the third starts anew.
                bool isHeld = rest.StartsWith(text[i]);
                AddVowel(text[i], slow * (isHeld ? 1.7f : 1f), hasWeight, end, (float)spoken++ / vowels);
                hasWeight = false;
                i += isHeld ? 1 : 0;
            }
            else if (FindConsonant(text[i]) is not null)
            {
                // The root makes consonants follow the pace less than vowels do: at a slow of 1.16
                // they stretch only by 1.08.
                AddConsonant(text[i], MathF.Sqrt(slow));
            }
            else if (Pauses.Contains(text[i]))
            {
                // The switch binds tighter than the product, so slow scales the chosen pause.
                _at += slow * text[i] switch { ',' => 0.1f, '!' => 0.16f, _ => 0.24f };
                _moments.Add(MouthMoment.Rest(_at - 0.03f));
            }

            // Stays set across consonants until a vowel uses it up: in "'sta" the weight reaches
            // the a.
            hasWeight |= text[i] == '\'';
        }
    }

    /// <summary>The melody falls through the sentence, jumps up on what matters, and ends low, or high in a question.</summary>
    private void AddVowel(char letter, float slow, bool hasWeight, char end, float said)
    {
        (float low, float middle, float high, float seconds, float open) = FindVowel(letter)!.Value;
        bool isLast = end != ' ';
        seconds *= slow * (1f + (hasWeight ? 0.25f : 0f) + (isLast ? 0.5f : 0f)) * _noise.Between(0.9f, 1.1f);
        float moves = _who.Tune * (0.8f + (0.9f * MathF.Max(0f, _effort - 0.3f)));
        // Starts 0.55 of moves above the speaker's pitch, crosses it halfway and sinks as far
        // below. At effort 0.4 Ida's moves is about 0.21, so she begins near 1.12.
        float tune = (1f + (moves * (0.55f - (1.1f * said)))) * (1f + (hasWeight ? 0.75f * moves : 0f))
            * _noise.Between(0.985f, 1.015f);
        // An exclamation mark falls like a full stop. What sets it apart is the voice below, which
        // is not cut to 0.85.
        float last = tune * end switch { ' ' => 0.98f, ',' => 1.04f, '?' => 1f + (1.5f * moves), _ => 1f - (0.75f * moves) };
        float voice = open * (hasWeight ? 1.05f : 0.8f) * (isLast && end != '!' ? 0.85f : 1f);

        // Who murmurs hardly opens the mouth, who shouts opens it wide.
        low = _effort < 0.35f ? float.Lerp(low, 480f, 0.22f) : low * (1f + (0.18f * MathF.Max(0f, _effort - 0.5f)));
        // Two points hold the vowel's shape from 30 to 75 percent of its time. The way to and from
        // its neighbours lies outside them.
        _moments.Add(new(_at + (0.3f * seconds), low, middle, high, voice, _who.Breath, tune));
        _moments.Add(new(_at + (0.75f * seconds), low, middle, high, 0.92f * voice, _who.Breath, float.Lerp(tune, last, 0.6f)));
        _at += seconds;
        if (isLast)
        {
            // The voice dies away past the vowel's end without moving _at, so the pause that
            // follows is not lengthened by it.
            _moments.Add(new(_at + 0.03f, low, middle, high, 0.25f * voice, _who.Breath, last));
            _moments.Add(new(_at + 0.09f, low, middle, high, 0f, 0f, last));
        }
    }

    private void AddConsonant(char letter, float slow)
    {
        (float low, float middle, float high, float voice, float hiss, float from, float to, float seconds) =
            FindConsonant(letter)!.Value;
        seconds *= slow * _noise.Between(0.9f, 1.1f);
        // Consonants have no melody of their own. They carry the last pitch on, or the curve would
        // dip at each one.
        float tune = _moments[^1].Tune;

        // The tongue strikes twice for an r.
        (float, float)[] steps = letter == 'r' ? [(0.12f, 0.12f), (0.38f, 0.6f), (0.62f, 0.12f), (0.88f, 0.6f)]
            : [(0.3f, voice), (0.72f, voice)];
        foreach ((float share, float strength) in steps)
        {
            _moments.Add(new(_at + (share * seconds), low, middle, high, strength, 0f, tune));
        }

        if (hiss > 0f)
        {
            // Some burst open, the others flow.
            bool bursts = "bdgtk".Contains(letter);
            // Voiced b, d and g burst for 12 ms, t and k for 30. The others run 15 percent over
            // their time and so blend into the next sound.
            float length = !bursts ? seconds * 1.15f : voice > 0f ? 0.012f : 0.03f;
            // The clock in milliseconds is part of the seed, so two s sounds in one sentence are
            // not the same noise.
            Track air = Waves.Hiss(length, _seed + (int)(_at * 1000f)).HighPass(from).LowPass(to).Full();
            _hisses.Add((_at + (bursts ? 0.8f * seconds : 0f),
                (bursts ? air.Decay(0.001f, length) : air.Shape(t => Waves.Hump(t, length, 0.7f)))
                    .Gain(hiss * (0.55f + (0.5f * _effort)))));
        }

        _at += seconds;
    }

    private Track Sound(bool whispers)
    {
        // A shout is rough, or it would be a siren.
        float length = _moments[^1].At, rough = 0.045f * Math.Clamp((_effort - 0.55f) / 0.4f, 0f, 1f);
        float lift = 1f + (1.1f * MathF.Max(0f, _effort - 0.45f)), turn = _noise.Next() * MathF.Tau;
        Func<float, float> low = Follow(moment => moment.Low, 0.16f), middle = Follow(moment => moment.Middle, 0.14f);
        Func<float, float> high = Follow(moment => moment.High, 0.14f), tune = Follow(moment => moment.Tune, 0.055f);
        Func<float, float> voice = Follow(moment => moment.Voice, 0.3f), breath = Follow(moment => moment.Breath, 0.3f);
        // The share also shifts the wave, so pitch and strength do not shake in step. For Berg
        // that is 3 percent of pitch and 7.5 of strength.
        float Shake(float t, float share) => 1f + (_who.Trembles * share * MathF.Sin((t * 5.5f * MathF.Tau) + turn + share));
        var throat = new Throat
        {
            Pitch = t => _who.Pitch * lift * tune(t) * Shake(t, 1f),
            Voice = t => whispers ? 0f : voice(t) * Shake(t, 2.5f),
            Breath = t => whispers ? 0.3f * voice(t) : breath(t) * (1.2f - _effort),
            Effort = t => (0.9f * _effort) + (0.12f * voice(t)) - 0.05f,
            Uneven = _who.Hoarse + rough,
            Shaky = 5f * (_who.Hoarse + rough),
            Rough = _ => _who.Hoarse > 0.02f ? 0.25f : 0f,
        };
        float size = _who.Size;
        Track said = throat.Sound(length, _seed, 1.15f + (6f * rough),
            t => [low(t) / size, middle(t) / size, high(t) / size, 3450f / size, 4400f / size], size);

        // So many hollows in a row take too much from above: it is given back, most to those who shout.
        Track bright = said.Copy().HighPass(1500f), brightest = said.Copy().HighPass(2600f);
        said.Mix(bright, 0f, 0.5f + (1.6f * _effort)).Mix(brightest, 0f, 2.5f).Full();
        foreach ((float at, Track air) in _hisses)
        {
            // Comes after Full, so the gain of each hiss is measured against the finished voice
            // and not raised along with it.
            said.Mix(air, at);
        }

        return said;
    }

    /// <summary>
    /// One of the mouth's curves, smoothed forwards and backwards: a mouth has mass, so each sound leans towards its neighbours.
    /// That alone makes it speech.
    /// </summary>
    private Func<float, float> Follow(Func<MouthMoment, float> pick, float stiffness)
    {
        // A point every 2 ms, with spare ones at the end because reading always needs a right-hand
        // neighbour.
        var curve = new float[(int)(_moments[^1].At / Step) + 2];
        int next = 1;
        for (int i = 0; i < curve.Length; i++)
        {
            while (next < _moments.Count - 1 && _moments[next].At < i * Step)
            {
                next++;
            }

            MouthMoment from = _moments[next - 1], to = _moments[next];
            // The floor keeps the divisor above zero when the next moment is not later than this
            // one. The curve then simply steps over.
            float share = Math.Clamp(((i * Step) - from.At) / MathF.Max(to.At - from.At, 1e-4f), 0f, 1f);
            curve[i] = float.Lerp(pick(from), pick(to), share);
        }

        for (int i = 1; i < curve.Length; i++)
        {
            curve[i] = float.Lerp(curve[i - 1], curve[i], stiffness);
        }

        // The forward pass alone would make every curve late. Going back takes the delay out, and
        // a lower stiffness smooths over a longer time.
        for (int i = curve.Length - 2; i >= 0; i--)
        {
            curve[i] = float.Lerp(curve[i + 1], curve[i], stiffness);
        }

        return t =>
        {
            // Times outside the curve hold its ends. With 502 points the place stops at 500.99, so
            // the point after it is still 501.
            float place = Math.Clamp(t / Step, 0f, curve.Length - 1.01f);
            return float.Lerp(curve[(int)place], curve[(int)place + 1], place - (int)place);
        };
    }

    /// <summary>The hollows of an open mouth, how long it stays so, and how loud it is.</summary>
    private readonly record struct Vowel(float Low, float Middle, float High, float Seconds, float Open);

    /// <summary>Where the hollows point while the way is narrow, how much voice and hiss passes, and the hiss's band.</summary>
    private readonly record struct Consonant(
        float Low, float Middle, float High, float Voice, float Hiss, float From, float To, float Seconds);
}
