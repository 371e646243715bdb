/*
 * Checks the players of sounds: pooled, flat, driven by an animation, and a playlist. Time passes
 * only through Run, so each test counts frames against the length of short clips and then asks
 * which sources play. The constructor calls Sound2DPlayer.Init first, because tests reach the flat
 * player through its static Instance. Private settings are written by field name through Set
 * before the component is used.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SoundPlayerTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly AudioClip _clip = MakeClip("Shot", 0.5f);

    public SoundPlayerTests()
    {
        Sound2DPlayer.Init();
    }

    [Fact]
    public void A_pool_doubles_when_all_of_its_sources_play_and_uses_them_again()
    {
        var player = new Entity("Gun").Add<PooledSoundPlayer>();
        // Nothing ends inside this loop, as no frame is run. The sixth sound finds all 5 sources
        // busy and makes them 10, the eleventh makes them 20.
        foreach (int expected in (ReadOnlySpan<int>)[5, 5, 5, 5, 5, 10, 10, 10, 10, 10, 20])
        {
            player.PlaySound(_clip);
            Assert.Equal(expected, player.TotalPoolCount);
        }

        // By now the clips of half a second are over, so the next sound must take a free source
        // and leave the pool at 20.
        _test.Run(40);
        player.PlaySound(_clip);
        Assert.Equal((20, 1), (player.TotalPoolCount, CountPlaying(player.Entity)));
    }

    [Fact]
    public void A_sound_that_waits_waits_while_the_game_stands_still()
    {
        var player = new Entity("Gun").Add<PooledSoundPlayer>();
        player.PlaySound(_clip, 0.5f, 1f);
        Time.Scale = 0f;
        // As many frames would outlast the wait of 0.5 seconds if time weren't stopped. Afterwards
        // 27 are enough, so the wait follows game time.
        _test.Run(50);
        Assert.Equal(0, CountPlaying(player.Entity));
        Time.Scale = 1f;
        _test.Run(27);
        Assert.Equal(1, CountPlaying(player.Entity));
    }

    [Fact]
    public void Muting_reaches_sources_of_now_and_later()
    {
        AudioManager manager = Assets.Load<Entity>("Sounds/AudioManager")!.Copy().Get<AudioManager>()!;
        var player = new Entity("Gun").Add<PooledSoundPlayer>();
        player.PlaySound(_clip);
        manager.MuteOn = true;
        // With the first, six sounds play at once. That is more than the 5 sources of the pool, so
        // some are made while muting is on.
        for (int i = 0; i < 5; i++)
        {
            player.PlaySound(_clip);
        }

        Assert.All(player.Entity.GetAllInChildren<AudioSource>(), source => Assert.True(source.Mute));
        manager.MuteOn = false;
        Assert.All(player.Entity.GetAllInChildren<AudioSource>(), source => Assert.False(source.Mute));
    }

    /// <summary>The source plays for somebody else by then.</summary>
    [Fact]
    public void A_flat_sound_ends_with_its_object_and_takes_no_other_along()
    {
        Sound2DPlayer player = Sound2DPlayer.Instance!;
        Entity first = new("First"), second = new("Second");
        player.PlayWhileEnabled(player.PlaySound(_clip, 1f, 1f, null), first);
        // The first sound runs out here but its tie to First remains, and the source is free for
        // the next sound.
        _test.Run(40);
        Sound2DPlayer.Handle sound = player.PlaySound(_clip, 1f, 1f, null);
        player.PlayWhileEnabled(sound, second);
        first.SetActive(false);
        _test.Run(2);
        Assert.True(sound.IsPlaying);
        // Destroying the object must end its sound just as disabling would.
        Objects.Destroy(second);
        _test.Run(2);
        Assert.False(sound.IsPlaying);
    }

    /// <summary>A pass takes a second. The flat sound is only wanted in the first.</summary>
    [Fact]
    public void A_state_of_an_animation_sounds_once_in_each_pass()
    {
        var named = new SoundIDPair();
        Set(named, "id", "Blade");
        Set(named, "clip", _clip);
        // The state knows only the name Blade. The PooledIDSoundPlayer on the fan holds the pair
        // that gives the clip for it.
        var byName = new AnimatorIDSoundPlayer();
        Set(byName, "id", "Blade");
        var flat = new Play2DSound();
        Set(flat, "soundToPlay", _clip);
        Set(flat, "forceSingleTime", true);
        var skeleton = new Skeleton(["root"], [-1], [default], [Quaternion.Identity]);
        var turn = new AnimatorState
        {
            clip = new AnimationClip(skeleton, 1f, true, [Quaternion.Identity, Quaternion.Identity], [], [], default, 0f, []),
            behaviours = { byName, flat },
        };
        var fan = new Entity("Fan");
        // The skeleton names its only bone root, and this child of the fan bears that name.
        _ = new Entity("root", fan);
        Set(fan.Add<PooledIDSoundPlayer>(), "sounds", new List<SoundIDPair> { named });
        fan.Add<Animator>().Controller = new AnimatorController
        {
            layers = { new AnimatorLayer { states = new Dictionary<string, AnimatorState> { ["Turn"] = turn } } },
        };

        var heard = new List<(int, int)>();
        for (int i = 0; i < 5; i++)
        {
            // With frames of 0.02 seconds the looks fall at 0.3, 0.8, 1.3, 1.8 and 2.3 seconds.
            // The clip fills the first half of each pass, so it is heard at the first, third and
            // fifth.
            _test.Run(i == 0 ? 15 : 25);
            heard.Add((CountPlaying(fan), CountPlaying(Sound2DPlayer.Instance!.Entity)));
        }

        Assert.Equal([(1, 1), (0, 0), (1, 0), (0, 0), (1, 0)], heard);
    }

    [Fact]
    public void A_playlist_goes_round_by_itself_and_back_by_hand()
    {
        AudioClip[] tracks = [MakeClip("1", 0.4f), MakeClip("2", 0.4f), MakeClip("3", 0.4f)];
        var radio = new Entity("Radio");
        AudioSource source = radio.Add<AudioSource>();
        SoundPlayer player = radio.Add<SoundPlayer>();
        Set(player, "playlist", tracks.ToList());
        Set(player, "randomOrder", false);
        player.Play();
        var heard = new List<string> { source.Clip!.Name };
        for (int i = 0; i < 90; i++)
        {
            _test.Run();
            // A name is added only when it changes, so the list holds the order of the tracks and
            // not one entry per frame.
            if (source.Clip!.Name != heard[^1])
            {
                heard.Add(source.Clip.Name);
            }
        }

        Assert.Equal(["1", "2", "3", "1"], heard[..4]);
        player.Stop();
        // The frames above may have ended on any track. Going on by hand reaches the first one,
        // since the list goes round.
        while (source.Clip!.Name != "1")
        {
            player.Next();
        }

        // Going back from the first track leads to the last and starts it, even though the player
        // was stopped.
        player.Previous();
        Assert.Equal(("3", true), (source.Clip.Name, source.IsPlaying));
        // At 0.02 seconds a frame this is 0.6 seconds: longer than one track of 0.4 and shorter
        // than two, so it must be on the next.
        _test.Run(30);
        Assert.Equal("1", source.Clip.Name);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>As an author does.</summary>
    private static void Set(object owner, string field, object value) =>
        ClassInfo.Of(owner.GetType()).FindField(field)!.Info.SetValue(owner, value);

    private static int CountPlaying(Entity entity) => entity.GetAllInChildren<AudioSource>().Count(source => source.IsPlaying);

    /// <summary>
    /// The samples are all zero, as only the length matters: 0.5 seconds at 8000 a second make 4000
    /// samples in one channel.
    /// </summary>
    private static AudioClip MakeClip(string name, float seconds) => new(new short[(int)(seconds * 8000f)], 8000, 1) { Name = name };
}
