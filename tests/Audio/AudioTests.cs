/*
 * Plays generated tones through the AudioSystem of a test world and judges the samples it leaves
 * in Rendered. The constructor sets up one listener and one source with a half-second tone; each
 * test changes that source, advances the world with Run and mostly measures with Listen. Listen
 * runs six frames itself, so every measurement also moves playback, fades and streams onward.
 * Expected values are therefore ranges wherever time passes between two measurements.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What reaches the ears, rendered into memory.</summary>
public sealed class AudioTests : IDisposable
{
    private readonly TestWorld _test;
    private readonly AudioSystem _audio;
    private readonly AudioSource _source;

    /// <summary>
    /// The world has to exist first: the system is fetched from it, and the listener and the source
    /// are made after it.
    /// </summary>
    public AudioTests()
    {
        _test = new TestWorld();
        _audio = _test.World.GetSystem<AudioSystem>();
        new Entity("Ears").Add<AudioListener>();
        _source = new Entity("Source").Add<AudioSource>();
        _source.Clip = MakeTone(0.5f);
    }

    [Fact]
    public void A_sound_comes_from_its_side_and_fades_with_distance()
    {
        _source.SpatialBlend = 1f;
        // The tone lasts only 0.5 s, so it has to loop to sound through all the measurements
        // below.
        _source.Loop = true;
        _source.Play();

        (float left, float right) near = ListenAt(new Vector3(2f, 0f, 0f));
        (float left, float right) far = ListenAt(new Vector3(20f, 0f, 0f));
        (float left, float right) behind = ListenAt(new Vector3(-2f, 0f, 0f));
        (float left, float right) outside = ListenAt(new Vector3(70f, 0f, 0f));

        Assert.True(near.right > near.left * 2f && near.left > 0f, near.ToString());
        Assert.True(behind.left > behind.right * 2f, behind.ToString());
        // Ten times the distance, 20 against 2, should leave about a tenth of the loudness.
        Assert.InRange(far.right / near.right, 0.07f, 0.13f);
        Assert.Equal(0f, outside.right, 4);

        _source.Mute = true;
        // The comparison is exact: a muted source gives pure zeros, yet goes on playing.
        Assert.True(ListenAt(new Vector3(2f, 0f, 0f)) == (0f, 0f) && _source.IsPlaying);
    }

    [Theory]
    [InlineData("", 0.2f)]
    [InlineData("rollOff: 'Linear'", 0.5f)]
    [InlineData("rollOff: 'Custom', rollOffCurve: [[0, 1], [0.5, 0.3], [1, 0]]", 0.3f)]
    public void Each_roll_off_has_its_loudness_half_way_to_the_farthest_place(string rollOff, float expected)
    {
        using var content = new TestContent();
        content.Write("Horn.object", $"{{ components: [{{ $type: 'AudioSource', spatialBlend: 1, nearest: 2, farthest: 18, {rollOff} }}] }}");
        // With nearest 2 and farthest 18, the default gives 2 / 10 = 0.2 at distance 10, and
        // Linear gives (18 - 10) / (18 - 2) = 0.5. The custom curve is read at distance /
        // farthest, so 9 is asked for there: 9 / 18 = 0.5, where the curve has its key of 0.3.
        Assert.Equal(expected, Assets.Load<AudioSource>("Horn")!.GetDistanceGain(rollOff.Contains("Custom") ? 9f : 10f), 2);
    }

    [Fact]
    public void Playing_ends_in_its_time_and_holds_through_the_global_pause()
    {
        _source.Play();
        // At 0.02 s a frame this is 0.4 s of the 0.5 s tone, which leaves 0.1 s to play.
        _test.Run(20);
        Assert.True(_source.IsPlaying);
        AudioListener.IsPaused = true;
        // Much longer than what is left, so a tone that ran on during the pause would have ended
        // by now.
        _test.Run(40);
        Assert.True(_source.IsPlaying && Listen() == (0f, 0f));
        AudioListener.IsPaused = false;
        _test.Run(10);
        Assert.False(_source.IsPlaying);

        _source.Play();
        _source.PlayOnce(_source.Clip, 0.5f);
        _test.Run();
        // The tone begun by Play and the one begun by PlayOnce count separately, and switching off
        // the entity must end both.
        Assert.Equal(2, _audio.PlayingCount);
        _source.Entity.SetActive(false);
        _test.Run();
        Assert.Equal((false, 0), (_source.IsPlaying, _audio.PlayingCount));
    }

    /// <summary>Its attack is over before a frame is.</summary>
    [Fact]
    public void A_sound_is_heard_from_its_first_moment()
    {
        var samples = new short[22050];
        // 200 samples at 44100 a second last about 4.5 ms, and the rest is silence. If the
        // beginning were skipped or faded in over the 30 ms frame, no sample would pass 0.1; the
        // full height is 12000 / 32768, about 0.37.
        samples.AsSpan(0, 200).Fill(12000);
        _source.Clip = new AudioClip(samples, 44100, 1);
        _source.Play();
        _test.Run(1, 0.03f);
        Assert.Contains(_audio.Rendered.ToArray(), static sample => sample > 0.1f);
    }

    /// <summary>Softly: all at once would be a crack at each arrival.</summary>
    [Fact]
    public void What_begins_in_the_global_pause_plays_after_it()
    {
        AudioListener.IsPaused = true;
        // One frame with the pause already on, so that the source begins within it.
        _test.Run();
        _source.Loop = true;
        _source.Play();
        _test.Run(40);
        AudioListener.IsPaused = false;
        _test.Run();
        // The first frame after the pause must stay below 0.02, although the tone itself peaks
        // near 0.37: it has to swell up, not start at full height.
        Assert.DoesNotContain(_audio.Rendered.ToArray(), static sample => MathF.Abs(sample) > 0.02f);
        _test.Run(30);
        Assert.True(Listen().Left > 0.1f && _source.IsPlaying);
    }

    /// <summary>Or all steps and blows behind a loading screen would be heard as one bang.</summary>
    [Fact]
    public void What_is_played_once_in_the_global_pause_is_not_heard_after_it()
    {
        AudioListener.IsPaused = true;
        _source.PlayOnce(_source.Clip);
        _test.Run();
        AudioListener.IsPaused = false;
        Assert.Equal((0f, 0f), Listen());
    }

    [Fact]
    public void Playing_again_cuts_no_other_source_short()
    {
        _source.Play();
        // 0.8 s outlast the 0.5 s tone. The source has finished when the other one starts, so
        // whatever it played through before may now serve the other, and playing again must not
        // stop that.
        _test.Run(40);
        AudioSource other = new Entity("Other").Add<AudioSource>();
        other.Clip = MakeTone(0.5f);
        other.Play();
        _test.Run();
        _source.Play();
        _test.Run();
        Assert.Equal((true, true, 2), (_source.IsPlaying, other.IsPlaying, _audio.PlayingCount));
    }

    [Fact]
    public void A_snapshot_takes_its_time_and_a_fader_counts_in_decibels()
    {
        var group = new MixerGroup { parameter = "EffectsVolume" };
        var mixer = new AudioMixer { groups = { group } };
        var muted = new MixerSnapshot { mixer = mixer, groups = { new MixerSnapshotEntry { group = group, volume = -80f } } };
        _source.Output = group;
        _source.Loop = true;
        _source.Play();
        // Loudness at 0 dB, by which the later measurements are divided.
        float full = Listen().Left;

        Assert.True(mixer.SetParameter("EffectsVolume", -6.02f));
        // A fader value becomes a factor by 10^(dB / 20), so -6.02 dB is 0.5.
        Assert.InRange(Listen().Left / full, 0.47f, 0.53f);

        mixer.SetParameter("EffectsVolume", 0f);
        muted.TransitionTo(1f);
        // The fade must go on while game time stands still.
        Time.Scale = 0f;
        _test.Run(25);
        // With the frames of Listen this is 0.5 to 0.7 s into a fade of one second. A factor that
        // falls evenly is then 0.5 to 0.3; a fade that ran evenly in decibels would be below -40
        // dB already, which is under 0.01.
        Assert.InRange(Listen().Left / full, 0.25f, 0.55f);
        _test.Run(30);
        // The fade is over, and -80 dB is a factor of 0.0001, which rounds to zero here.
        Assert.Equal(0f, Listen().Left, 4);
    }

    [Fact]
    public void A_snapshot_takes_the_treble_away_and_lets_sounds_ring_on()
    {
        var group = new MixerGroup();
        var mixer = new AudioMixer { groups = { group } };
        var far = new MixerSnapshot { mixer = mixer, groups = { new MixerSnapshotEntry { group = group, treble = 0.05f, reverb = 0.8f } } };
        _source.Output = group;
        _source.Loop = true;
        // A pitch of 1.2 is about 8400 Hz, high enough for the lowered treble to take much of it
        // away.
        _source.Clip = MakeTone(0.5f, 1.2f);
        _source.Play();
        float open = Listen().Left;
        _source.Stop();
        // Before the snapshot nothing rings on after Stop, so what is heard at the end comes from
        // the reverb.
        Assert.Equal(0f, Listen().Left, 4);

        // With a time of zero the snapshot holds at once.
        far.TransitionTo(0f);
        _source.Play();
        Assert.InRange(Listen().Left / open, 0.01f, 0.6f);
        _source.Stop();
        _test.Run();
        Assert.InRange(Listen().Left, 0.001f, 1f);
    }

    [Fact]
    public void When_more_plays_than_the_device_can_the_quietest_give_way_and_come_back()
    {
        _source.Loop = true;
        // By far the quietest of 65 sources, and the only one that loops, so it alone is left when
        // the others end.
        _source.Volume = 0.01f;
        _source.Play();
        var loud = new AudioSource[64];
        for (int i = 0; i < loud.Length; i++)
        {
            loud[i] = new Entity("Loud").Add<AudioSource>();
            loud[i].Clip = MakeTone(0.3f);
            loud[i].Play();
        }

        _test.Run(10);
        // After 0.2 s all tones of 0.3 s still run. Sources that have to give way are counted as
        // playing too.
        Assert.Equal(65, _audio.PlayingCount);
        _test.Run(10);

        Assert.Equal(1, _audio.PlayingCount);
        // The quiet source is heard again: a hundredth of a tone's usual loudness of about 0.26 is
        // 0.0026, well inside the range.
        Assert.InRange(Listen().Left, 0.0001f, 0.02f);
    }

    [Fact]
    public void Long_files_are_streamed_without_a_gap_and_broken_ones_refused()
    {
        using var content = new TestContent();
        // The empty file is there only so that FindFile can tell the full path, to which the real
        // sound is then written.
        content.Write("Music.wav", "");
        string file = Assets.FindFile("Music", ".wav")!;
        WriteWav(file, 20f);
        AudioClip music = Assets.Load<AudioClip>("Music")!;
        _source.Clip = music;
        _source.Play();

        float quietest = float.MaxValue;
        for (int i = 0; i < 45; i++)
        {
            // The lowest of all measurements is kept, so one gap in the stream is enough to fail.
            quietest = MathF.Min(quietest, Listen().Left);
        }

        Assert.True(music.IsStreamed && quietest > 0.1f, $"{quietest}");
        // 45 measurements of about 0.2 s each make 9 s.
        Assert.InRange(_source.PlayTime, 8.5f, 9.5f);

        content.Write("Broken.wav", "RIFF");
        Assert.Throws<ContentException>(() => Assets.Load<AudioClip>("Broken"));

        // Windows deletes no file that is played.
        _source.Stop();
        // The frame has to run before content is disposed at the end of this method.
        _test.Run();
    }

    [Fact]
    public void Ogg_files_are_read_from_any_place()
    {
        using var content = new TestContent();
        content.Write("TwoTones.ogg", File.ReadAllBytes(Path.Combine(Project.Root, "tests/Audio/TwoTones.ogg")));
        AudioClip tones = Assets.Load<AudioClip>("TwoTones")!;
        // 0.6 s at 22050 a second are 13230 samples for each of two channels, together 26460.
        Assert.Equal((2, 22050, 0.6f, 26460), (tones.Channels, tones.SampleRate, MathF.Round(tones.Length, 3), tones.Samples.Length));
        using IAudioStream stream = tones.OpenStream();
        stream.Seek(0.5f);
        var rest = new short[10000];
        // From 0.5 s on, 0.1 s is left: 2205 samples a channel, 4410 in all. The buffer is larger,
        // so Read returns what there was.
        Assert.InRange(stream.Read(rest), 4300, 4500);
        Assert.InRange(rest.Max(), 12000, 25000);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Pitch is the angle in radians from one sample to the next: 0.06 * 44100 / 2π is about 421
    /// Hz. The peak of 12000 gives a loudness near 0.26 in Listen.
    /// </summary>
    private static AudioClip MakeTone(float seconds, float pitch = 0.06f)
    {
        var samples = new short[(int)(seconds * 44100f)];
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = (short)(MathF.Sin(i * pitch) * 12000f);
        }

        return new AudioClip(samples, 44100, 1);
    }

    /// <summary>
    /// Writes one channel of 16-bit samples at 44100 a second, with the plain header of 44 bytes.
    /// </summary>
    private static void WriteWav(string file, float seconds)
    {
        ReadOnlySpan<short> samples = MakeTone(seconds).Samples;
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("RIFF"u8);
        // The size of all that follows this number: 36 more bytes of header, and two for each
        // sample.
        writer.Write(36 + (samples.Length * 2));
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(44100);
        writer.Write(88200);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length * 2);
        foreach (short sample in samples)
        {
            writer.Write(sample);
        }
    }

    private (float Left, float Right) ListenAt(Vector3 place)
    {
        _source.Transform.Position = place;
        return Listen();
    }

    /// <summary>The loudness of both ears, after the device has settled.</summary>
    private (float Left, float Right) Listen()
    {
        // Five frames let a change of place or volume take effect; the longer one after them gives
        // enough sound to measure.
        _test.Run(5);
        _test.Run(1, 0.1f);
        float left = 0f, right = 0f;
        ReadOnlySpan<float> heard = _audio.Rendered;
        for (int i = 0; i < heard.Length; i += 2)
        {
            left += heard[i] * heard[i];
            right += heard[i + 1] * heard[i + 1];
        }

        // The root of the mean square for each ear. Left and right alternate, so each has only
        // half of the samples, hence the factor of 2.
        return (MathF.Sqrt(left / heard.Length * 2f), MathF.Sqrt(right / heard.Length * 2f));
    }
}
