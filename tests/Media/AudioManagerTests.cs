/*
 * Checks the AudioManager prefab: sounds are queued and begin one after another, come from their
 * emitter, and are dropped while muted. The constructor copies the prefab into a ShippedWorld,
 * makes an emitter and runs some frames before a test begins. Playing lists what is heard at the
 * emitter, while isPlaying asks the manager itself. Dispose restores the static time scale.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class AudioManagerTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly AudioManager _manager;
    private readonly Entity _emitter;

    public AudioManagerTests()
    {
        _manager = Assets.Load<Entity>("Sounds/AudioManager")!.Copy().Get<AudioManager>()!;
        _emitter = new Entity("Emitter");
        _test.Run(12);
    }

    private IEnumerable<string> Playing
    {
        // Looks only at sources on the emitter and below it, and is evaluated anew at each use, so
        // it shows the state of the current frame.
        get => _emitter.GetAllInChildren<AudioSource>().Where(source => source.IsPlaying).Select(source => source.Clip!.Name);
    }

    [Fact]
    public void Sounds_begin_one_after_the_other_also_while_the_game_stands_still()
    {
        // With the time scale at 0 the queue must still move on.
        Time.Scale = 0f;
        _manager.PlaySound(_emitter.Transform, "openInventory");
        _manager.PlaySound(_emitter.Transform, "damage");
        _manager.PlaySound(_emitter.Transform, "pickUpItem");
        // The first sound begins within the call; the other two wait, and 11 frames bring on one
        // more each time.
        Assert.Equal(["openInventory"], Playing);
        _test.Run(11);
        Assert.Contains("damage", Playing);
        Assert.DoesNotContain("pickUpItem", Playing);
        Assert.Equal((true, "damage"), (_manager.isPlaying("damage"), _manager.GetClipName("damage")));
        _test.Run(11);
        Assert.Contains("pickUpItem", Playing);
        _test.Run(200);
        Assert.Equal((0, false), (Playing.Count(), _manager.isPlaying("damage")));
    }

    /// <summary>Sources are used again, so each must leave the place of its last sound.</summary>
    [Fact]
    public void A_sound_comes_from_where_it_is_made()
    {
        _emitter.Transform.Position = new Vector3(60f, 0f, 5f);
        // The second round is the one that matters: its sound must come from the new position and
        // not from where the first was played.
        for (int i = 0; i < 2; i++)
        {
            _manager.PlaySound(_emitter.Transform, "damage", out AudioSource? source);
            Assert.Equal(_emitter.Transform.Position, source!.Transform.Position);
            _test.Run(200);
            _emitter.Transform.Position = new Vector3(-20f, 3f, 0f);
        }
    }

    [Fact]
    public void A_sound_whose_emitter_is_gone_does_not_count_as_playing_for_ever()
    {
        _manager.PlaySound(_emitter.Transform, "pant", out AudioSource? source);
        Objects.Destroy(_emitter);
        _test.Run(2);
        // The variable still holds its reference, so this is the engine's own comparison, by which
        // a destroyed object equals null. The source went with its emitter.
        Assert.True(source == null);
        // The manager goes on counting the sound for a while without its source, but must have let
        // it go 300 frames later.
        Assert.True(_manager.isPlaying("pant"));
        _test.Run(300);
        Assert.False(_manager.isPlaying("pant"));
    }

    [Fact]
    public void While_a_level_loads_nothing_sounds_and_nothing_is_queued()
    {
        int changes = 0;
        _manager.onMuteStateChanged += _ => changes++;
        // The loading screen mutes the sound, and the call after it asks for the same again, so
        // only one change may be reported.
        SceneLoadManager.Instance.OnChangeSplashScreenState!.Invoke(true);
        _manager.MuteSound(true);
        _manager.PlaySound(_emitter.Transform, "openInventory");
        Assert.Equal((1, true, 0f), (changes, AudioListener.IsPaused, AudioListener.Volume));

        _manager.MuteSound(false);
        _test.Run(20);
        // The sound asked for while muted was dropped and not kept for later, so nothing starts in
        // these frames.
        Assert.Empty(Playing);
        _manager.PlaySound(_emitter.Transform, "jump");
        Assert.Equal("Can't find clip with name: jump", Assert.Single(_test.TakeErrors()));
    }

    public void Dispose()
    {
        // The scale is static and one test sets it to 0, which would stop the time of those that
        // follow.
        Time.Scale = 1f;
        _test.Dispose();
        Assets.Forget();
    }
}
