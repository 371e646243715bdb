/*
 * Checks the sounds of places and the mixer in a ShippedWorld, with the game's own assets. The
 * tests advance the world in short steps and then look at whether a source plays, at its volume,
 * or at the gain of a mixer group. MakePlace and CountSounds serve the two tests of recurring
 * sounds; the others use the shipped valley, ears and mixer. Results depend on how much time has
 * been run, so the steps build on one another.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class AmbienceTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly AudioClip _clip;

    public AmbienceTests()
    {
        // The field initialiser of _test has run by now, so the shipped content is there to load
        // from.
        _clip = Assets.Load<AudioClip>("Sounds/Places/MineDrip1")!;
    }

    [Fact]
    public void A_place_sounds_now_and_then_while_its_entity_is_there()
    {
        Entity place = MakePlace();
        // Between 7 and 29 starts in 60 seconds means one about every two to nine seconds; the
        // range is wide because the gaps vary.
        Assert.InRange(CountSounds(place, 60f), 7, 29);
        place.SetActive(false);
        Assert.Equal(0, CountSounds(place, 20f));
        place.SetActive(true);
        Assert.InRange(CountSounds(place, 60f), 7, 29);
    }

    [Fact]
    public void A_place_with_a_volume_sounds_while_somebody_is_inside()
    {
        Entity place = MakePlace();
        // With a trigger volume of its own the place is silent until a body is inside.
        place.Add<BoxCollider>().IsTrigger = true;
        Assert.Equal(0, CountSounds(place, 20f));
        Entity visitor = new("Visitor");
        visitor.Add<SphereCollider>();
        // Kinematic, so the visitor stays where it is put. It starts at the same point as the
        // place, hence inside, and leaves when it is moved up by 10.
        visitor.Add<RigidBody>().IsKinematic = true;
        Assert.InRange(CountSounds(place, 60f), 7, 29);
        visitor.Transform.Position = new(0f, 10f, 0f);
        Assert.Equal(0, CountSounds(place, 20f));
    }

    [Fact]
    public void Birds_sing_by_day_and_crickets_at_night()
    {
        TimeCounter clock = new Entity("Clock").Add<TimeCounter>();
        // Stops the clock, so that each time set below still holds when the volumes are read.
        clock.TimeSpeed = 0f;
        Entity sounds = Assets.Load<Entity>("Places/ValleySounds")!.Copy();
        AudioSource bird = sounds.FindInChildren("Birds")!.GetInChildren<AudioSource>()!;
        AudioSource cricket = sounds.FindInChildren("Crickets")!.Get<AudioSource>()!;
        // Times are shares of a day: 0 is midnight and 0.5 noon, and 0.9 is night again.
        foreach ((double time, bool isDay) in (ReadOnlySpan<(double, bool)>)[(0.0, false), (0.5, true), (0.9, false)])
        {
            clock.NormalizedTimeOfDay = time;
            _test.Run(2);
            Assert.Equal((isDay, !isDay), (bird.Volume > 0.5f, cricket.Volume > 0.5f));
        }
    }

    /// <summary>Seconds after a blast and the share of the effects that is heard, also while the game is paused.</summary>
    [Fact]
    public void A_blast_deafens_for_a_while_and_the_map_silences_the_level()
    {
        MixerGroup effects = Assets.Load<MixerGroup>("Sounds/Mixer#effects")!;
        Entity ears = Assets.Load<Entity>("Sounds/Ears")!.Copy();
        AudioMixedController controller = AudioMixedController.Instance!;
        _test.Run();
        // Time stands still for the game, yet the hearing must recover all the same.
        Time.Scale = 0f;
        controller.OnContusion();
        // The waits add up to 0.3, 2.1, 4.6 and 7.6 seconds after the blast. About a third is
        // heard during the first two seconds, then it rises, and at the end it is back to full.
        Assert.InRange(HearAfter(0.3f), 0.3f, 0.4f);
        Assert.InRange(HearAfter(1.8f), 0.3f, 0.4f);
        Assert.InRange(HearAfter(2.5f), 0.45f, 0.9f);
        Assert.Equal(1f, HearAfter(3f), 3);

        controller.OnContusion();
        EventManager.Instance.SendEnterToGlobalMap();
        // Eight seconds are enough to get over a blast, so the silence that remains comes from the
        // map. It ends when the ears are destroyed.
        Assert.Equal(0f, HearAfter(8f), 3);
        Objects.Destroy(ears);
        Assert.Equal(1f, HearAfter(0.1f), 3);

        float HearAfter(float seconds)
        {
            // Runs on from where the last call stopped, in steps of 0.05 seconds.
            _test.Run((int)(seconds / 0.05f), 0.05f);
            return effects.GetTotal().Gain;
        }
    }

    [Fact]
    public void A_roof_keeps_the_wind_out()
    {
        MixerGroup wind = Assets.Load<MixerGroup>("Sounds/Mixer#outside")!, steps = Assets.Load<MixerGroup>("Sounds/Mixer#effects")!;
        // The shelter reaches from -3 to 3 along X and Z, so ears at the origin are inside and
        // those at X = 8 are outside.
        _test.Content.Place("{ components: [{ $type: 'Shelter', center: [0, 1.5, 0], size: [6, 3, 6] }] }");
        Entity ears = Assets.Load<Entity>("Sounds/Ears")!.Copy();
        // The gain needs some frames to settle after the ears come or move.
        _test.Run(50);
        // Only the group for outside is muffled under the roof; the effects keep their full gain.
        Assert.Equal((true, 1f), (AudioMixedController.IsWithinWalls, steps.GetTotal().Gain));
        Assert.InRange(wind.GetTotal().Gain, 0.1f, 0.5f);

        ears.Transform.Position = new(8f, 0f, 0f);
        _test.Run(50);
        Assert.Equal((false, 1f), (AudioMixedController.IsWithinWalls, wind.GetTotal().Gain));
    }

    public void Dispose() => _test.Dispose();

    private Entity MakePlace()
    {
        var place = new Entity("Place");
        place.Add<AudioSource>().Clip = _clip;
        place.Add<EnviromentSound>();
        return place;
    }

    /// <summary>
    /// Counts the changes from silence to playing, looked at every 0.05 seconds. A sound that is
    /// already playing at the start is not counted, so one left over from the previous stretch
    /// can't spoil an expected 0.
    /// </summary>
    private int CountSounds(Entity place, float seconds)
    {
        AudioSource source = place.Get<AudioSource>()!;
        int count = 0;
        bool wasPlaying = source.IsPlaying;
        for (float time = 0f; time < seconds; time += 0.05f)
        {
            _test.Run(1, 0.05f);
            count += source.IsPlaying && !wasPlaying ? 1 : 0;
            wasPlaying = source.IsPlaying;
        }

        return count;
    }
}
