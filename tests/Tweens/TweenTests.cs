/*
 * Checks tweens by running a small world for a set number of frames and reading the target's
 * transform or a counter that the callbacks raise. The expected numbers come out for frames of
 * 0.02 s, so 50 frames make one second. Each test gets a fresh world, target and counter, as xUnit
 * builds the class anew for every test.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly Transform _target = new Entity("Target").Transform;
    private int _completed;

    [Fact]
    public void A_tween_starts_from_where_things_are_after_its_delay()
    {
        Tweens.MoveLocal(_target, new Vector3(10f, 0f, 0f), 1f).With(Ease.Linear).After(0.5f).Then(() => _completed++);
        // These 20 frames are 0.4 s, still within the delay, so the tween must start from the 6
        // set next. After 30 more it is 0.5 s under way, halfway from 6 to 10, which gives 8.
        _test.Run(20);
        _target.LocalPosition = new Vector3(6f, 0f, 0f);
        _test.Run(30);
        Assert.Equal(8f, _target.LocalPosition.X, 1);
        _test.Run(30);
        Assert.Equal((10f, 1), (_target.LocalPosition.X, _completed));
    }

    [Fact]
    public void Completing_runs_what_follows_killing_does_not_and_all_ends_with_the_object()
    {
        Tweens.Scale(_target, new Vector3(2f), 1f).Then(() => _completed++);
        // Completing jumps to the end value and runs the callback at once, with no frame in
        // between.
        Tweens.Complete(_target);
        Assert.Equal((2f, 1), (_target.LocalScale.X, _completed));

        Tweens.Scale(_target, new Vector3(5f), 1f).Then(() => _completed++);
        Tweens.Call(_target, 0.1f, () => _completed++);
        Tweens.Kill(_target);
        // Long enough for both the tween and the call to have ended, had they not been killed.
        _test.Run(60);
        Assert.Equal((2f, 1), (_target.LocalScale.X, _completed));

        Tweens.Call(_target, 0.1f, () => _completed++);
        Objects.DestroyNow(_target.Entity);
        _test.Run(10);
        Assert.Equal(1, _completed);
    }

    [Fact]
    public void A_sequence_runs_its_parts_in_turn_and_real_time_goes_on_in_a_pause()
    {
        var notes = new List<string>();
        Tweens.Sequence(_target)
            .Append(Tweens.MoveLocal(_target, Vector3.UnitX, 0.2f))
            .Call(() => notes.Add($"{_target.LocalPosition.X}"))
            .Wait(0.2f)
            .Append(Tweens.MoveLocal(_target, Vector3.UnitY, 0.2f))
            .Join(Tweens.Scale(_target, new Vector3(3f), 0.1f))
            .Start().OnRealTime().Then(() => notes.Add("end"));
        Time.Scale = 0f;
        // At 0.3 s the first move is over and noted, and the wait lasts until 0.4 s. The joined
        // scale runs along with the second move, so all has ended by 0.6 s.
        _test.Run(15);
        Assert.Equal(("1", 1f), (string.Join(" ", notes), _target.LocalScale.X));
        _test.Run(20);
        Assert.Equal(("1 end", 3f, 0f), (string.Join(" ", notes), _target.LocalScale.X, _target.LocalPosition.X));
    }

    [Fact]
    public void An_endless_sequence_begins_each_round_where_the_first_one_did()
    {
        Tweens.Sequence(_target)
            .Append(Tweens.MoveLocal(_target, Vector3.UnitY, 0.2f).With(Ease.Linear))
            .Call(() => _completed++)
            .Append(Tweens.MoveLocal(_target, new Vector3(0f, 3f, 0f), 0.2f).With(Ease.Linear))
            .Wait(0.1f)
            .Start().Repeat(-1);
        // A round lasts 0.5 s. At 0.6 s the second one is halfway through its first move, from 0
        // again and not from 3. At 0.8 s it is halfway from 1 to 3.
        _test.Run(30);
        Assert.Equal((0.5f, 1), (MathF.Round(_target.LocalPosition.Y, 2), _completed));
        _test.Run(10);
        Assert.Equal((2f, 2), (MathF.Round(_target.LocalPosition.Y, 2), _completed));
    }

    [Fact]
    public void Endless_swings_come_back_and_shakes_end_at_rest()
    {
        float value = 0f;
        Tweens.Change(_target, () => value, v => value = v, 1f, 0.5f).With(Ease.Linear).Repeat(-1, swings: true);
        // One swing takes 25 frames, so the value is at 1 here and back at 0 after 25 more.
        _test.Run(25);
        Assert.Equal(1f, value, 1);
        _test.Run(25);
        Assert.Equal(0f, value, 1);

        Tweens.ShakeScale(_target, 0.5f, 0.02f);
        _test.Run(5);
        Assert.NotEqual(Vector3.One, _target.LocalScale);
        _test.Run(30);
        Assert.Equal(Vector3.One, _target.LocalScale);
    }

    public void Dispose() => _test.Dispose();
}
