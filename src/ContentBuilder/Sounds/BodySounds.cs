using System;

namespace Emberwold.ContentBuilder;

/// <summary>The player's own body, beasts, and the crackle of the counter.</summary>
internal sealed class BodySounds : IContentMaker
{
    public void Make(ContentOutput output)
    {
        Track beat = Waves.Thump(46f, 0.16f, 1).Longer(0.95f).Mix(Waves.Thump(58f, 0.12f, 2), 0.27f, 0.7f);
        Track.Write(output, "Body/Heartbeat", beat.LowPass(190f, loops: true).Finish(0.5f, loops: true));
        Track.Write(output, "Body/Breath", new Track(3.4f).Mix(Breath(1.1f, 1500f, 3)).Mix(Breath(1.3f, 850f, 4), 1.5f, 0.8f).Finish(0.12f));
        Track.Write(output, "Body/pant", new Track(1.9f).Mix(Breath(0.4f, 1700f, 5)).Mix(Breath(0.42f, 900f, 6), 0.46f)
            .Mix(Breath(0.4f, 1650f, 7), 0.96f).Mix(Breath(0.42f, 880f, 8), 1.42f).Finish(0.2f));
        for (int i = 1; i <= 3; i++)
        {
            float start = 138f + (i * 9f);
            Track grunt = Waves.Voice(0.3f, t => start - (110f * t), 1.6f, 20 + i, 560f, 1080f, 2450f)
                .Mix(Waves.Hiss(0.3f, 30 + i).BandPass(1300f, 1f), 0f, 0.12f);
            Track.Write(output, i == 1 ? "Body/damage" : $"Body/Grunt{i}", grunt.Decay(0.02f, 0.42f).Finish(0.32f));
            Track.Write(output, $"Body/Jump{i}", new Track(0.3f).Mix(Breath(0.2f, 820f + (i * 90f), 80 + i))
                .Mix(Waves.Thump(88f, 0.07f, i), 0f, 0.5f).Finish(0.2f));
            Track growl = Waves.Voice(1.2f, t => 58f + (14f * MathF.Sin(t * (2.1f + i))), 6f, 40 + i, 290f, 640f, 1250f)
                .Shape(t => MathF.Pow(MathF.Sin(t / 1.2f * MathF.PI), 0.5f) * (0.7f + (0.3f * MathF.Sin(t * 27f * MathF.Tau))));
            Track.Write(output, $"Beasts/Growl{i}", growl.Drive(2.5f).LowPass(2200f).Finish(0.45f));
            Track bark = Waves.Voice(0.2f, t => 210f - (520f * t), 4f, 50 + i, 520f, 1150f, 2100f).Drive(3f).Decay(0.01f, 0.22f);
            Track.Write(output, $"Beasts/Bark{i}", bark.Space(0.7f, 0.25f, 0.05f, i).Finish(0.5f));
        }

        Track howl = Waves.Voice(2.6f, t => 330f + (150f * MathF.Sin(MathF.Min(t / 1.1f, 1f) * 1.57f)) - (60f * MathF.Max(0f, t - 1.8f)), 0.5f, 60, 500f, 950f)
            .Shape(t => MathF.Pow(MathF.Sin(t / 2.6f * MathF.PI), 0.7f));
        Track.Write(output, "Beasts/Howl", howl.Space(2.2f, 0.6f, 0.1f, 61).Finish(0.3f));

        MakeCounter(output, "Low", 6f, 70);
        MakeCounter(output, "Middle", 22f, 71);
        MakeCounter(output, "High", 80f, 72);
        Track.Write(output, "Body/Geiger", CounterClick(73).Finish(0.24f));
    }

    private static Track Breath(float length, float hollow, int seed)
    {
        return Waves.Hiss(length, seed).Filter(FilterKind.Band, t => hollow * (0.8f + (0.3f * t / length)), 1.1f)
            .Mix(Waves.Hiss(length, seed + 50).BandPass(hollow * 2.4f, 1.4f), 0f, 0.35f)
            .LowPass(3000f).LowPass(4200f).Shape(t => MathF.Pow(MathF.Sin(t / length * MathF.PI), 1.6f));
    }

    private static Track CounterClick(int seed) => Waves.Click(2300f, 0.012f, seed).LowPass(5200f);

    private static void MakeCounter(ContentOutput output, string name, float clicksASecond, int seed)
    {
        const float round = 5f;
        var noise = new Noise(seed);
        var track = new Track(round);
        for (int i = 0; i < clicksASecond * round; i++)
        {
            track.Mix(CounterClick(seed + i), noise.Next() * round, noise.Between(0.6f, 1f), wraps: true);
        }

        Track.Write(output, $"Body/Counter{name}", track.Finish(0.2f, loops: true));
    }
}
