/*
 * Plays the player on the lift, turntable, ferry and ladder of the test yard, and checks where
 * they take him and when they let him go. Each test puts him at fixed yard coordinates, holds keys
 * for some seconds and reads his place, view and activities through PlayedYard. F takes hold of
 * the ladder, W and S climb it, and F or Space lets go. Several tests end by checking that the
 * gravity modifier is 0.3, the value he has when he walks and falls as usual.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What carries the player in the test yard.</summary>
public sealed class PlatformAndLadderTests : IDisposable
{
    private readonly PlayedYard _yard = new();

    [Fact]
    public void The_lift_leaves_when_he_steps_on_and_comes_back()
    {
        _yard.Put(-20.5f, 0f, -12.5f, 180f);
        _yard.Hold(0.9f, Key.W);
        _yard.Run(2.5f);
        // On the lift he stands at about 3.33 m above and 0.33 m below, so it has carried him up
        // by 3 m.
        Assert.InRange(PlayedYard.Place.Y, 3.32f, 3.34f);
        Assert.InRange(PlayedYard.Place.Z, -16.3f, -13.7f);

        // Home again after three seconds above, with him on it.
        _yard.Run(6f);
        Assert.InRange(PlayedYard.Place.Y, 0.32f, 0.34f);
    }

    [Fact]
    public void The_turntable_turns_his_view_and_a_platform_never_takes_back_who_was_put_elsewhere()
    {
        _yard.Put(-20f, 0.3f, 2.5f, 0f);
        float yaw = PlayedYard.Eyes.Yaw;
        _yard.Run(1f);
        Assert.Equal(25f, PlayedYard.Eyes.Yaw - yaw, 0.6f);
        // He was put at x −20, one metre from the axis at x −21. Height is left out, and the
        // distance must stay 1 m while the table takes him round.
        Assert.Equal(1f, Vector3.Distance(PlayedYard.Place with { Y = 0f }, new Vector3(-21f, 0f, 2.5f)), 0.03f);

        _yard.Put(0f, 0f, -13f, 0f);
        // A platform that still held him would add its own movement to the new place, so he must
        // be exactly where he was put and have no platform.
        Assert.Equal(0f, Vector3.Distance(PlayedYard.Place, new Vector3(0f, 0.03f, -13f)), 0.01f);
        Assert.Null(PlayedYard.Hub.Platform.Get());
    }

    [Fact]
    public void A_platform_pushes_and_hurts_who_stands_in_its_way()
    {
        PlayedYard.Player.Entity.Add<DamageHandler>();
        PlayedYard.Hub.Register(new HealthReader());
        DamageHandler health = PlayedYard.Player.Entity.Get<DamageHandler>()!;
        health.CurrentHealth = 100f;
        health.MaxHealth = 100f;
        _yard.Put(-16f, 0f, -7f, 0f);
        _yard.Run(12f);
        // At least 2 health must be lost, to show that the ferry hurts, and at most 20, so that
        // one meeting does not go on hurting without end.
        Assert.InRange(health.CurrentHealth, 80f, 98f);

        // Pushed away or taken along, but never run over.
        Bounds ferry = Objects.FindByName("Ferry")!.Get<BoxCollider>()!.Bounds;
        Vector3 middle = PlayedYard.Place + new Vector3(0f, 0.45f, 0f);
        // The nearest point of the ferry's box is measured from a point 0.45 m above his feet. If
        // that point were inside the box, the distance would be 0.
        Assert.True(Vector3.Distance(ferry.ClosestPoint(middle), middle) > 0.43f, $"The ferry is in him at {PlayedYard.Place}.");
    }

    [Fact]
    public void He_climbs_to_the_landing_and_down_again()
    {
        _yard.Put(5.75f, 0f, -16f, 180f);
        _yard.Hold(0.1f, Key.F);
        _yard.Run(0.5f);
        Assert.True(PlayedYard.Hub.Climb.Active);
        float yaw = PlayedYard.Eyes.Yaw;
        _yard.Input.MoveMouse(default, new Vector2(1000f, 0f));
        _yard.Run(0.1f);
        // The mouse goes far to the side, but on the ladder the view stops 45 degrees from where
        // it was.
        Assert.Equal(yaw + 45f, PlayedYard.Eyes.Yaw, 0.01f);
        // Turned back so that he faces the ladder again before he climbs.
        PlayedYard.Eyes.Yaw = yaw;

        _yard.Hold(2f, Key.W);
        _yard.Run(1f);
        Assert.Equal(3.03f, PlayedYard.Place.Y, 0.01f);
        // Letting go at the top must give back what the ladder changed: the usual gravity and the
        // full 360 degrees of view.
        Assert.Equal((false, 0.3f, 360f), (PlayedYard.Hub.Climb.Active, PlayedYard.Motor.PhysicsGravityModifier, PlayedYard.Eyes.RotationYawLimit.Y));

        _yard.Put(5.75f, 3f, -18.4f, 0f);
        // From the landing he has to look down at the ladder to take hold of it.
        PlayedYard.Eyes.SetRotation(new Vector2(50f, 0f));
        _yard.Run(0.1f);
        _yard.Hold(0.1f, Key.F);
        _yard.Run(0.7f);
        Assert.True(PlayedYard.Hub.Climb.Active);
        _yard.Hold(3f, Key.S);
        Assert.False(PlayedYard.Hub.Climb.Active);
        Assert.Equal(0.03f, PlayedYard.Place.Y, 0.01f);
    }

    /// <summary>There, the keys that let go of a ladder click.</summary>
    [Theory]
    [InlineData("window", Key.Space)]
    [InlineData("window", Key.F)]
    [InlineData("window", Key.GamepadSouth)]
    [InlineData("window", Key.GamepadNorth)]
    [InlineData("pause", Key.Space)]
    public void Whatever_he_presses_in_a_window_or_a_pause_he_stays_where_he_is_on_a_ladder(string place, Key key)
    {
        _yard.Put(5.75f, 0f, -16f, 180f);
        _yard.Hold(0.1f, Key.F);
        _yard.Run(0.5f);
        _yard.Hold(0.5f, Key.W);
        _yard.Run(0.3f);
        float height = PlayedYard.Place.Y;

        Go(isIn: true);
        _yard.Hold(0.3f, Key.W);
        _yard.Hold(0.2f, key);
        _yard.Run(0.1f);
        // The key goes down inside and is still down when the window or pause ends. That must not
        // count as a new press outside; only after it is released and pressed again does he let
        // go.
        _yard.Input.Press(key, down: true);
        _yard.Run(0.1f);
        Go(isIn: false);
        _yard.Run(0.3f);
        Assert.True(PlayedYard.Hub.Climb.Active);
        Assert.Equal(height, PlayedYard.Place.Y, 0.01f);

        _yard.Input.Press(key, down: false);
        _yard.Run(0.1f);
        _yard.Hold(0.1f, key);
        Assert.False(PlayedYard.Hub.Climb.Active);

        void Go(bool isIn)
        {
            // The same key goes into the pause and out of it. For a window the input is locked
            // with this test as the owner, so the unlocking must name the same owner.
            if (place == "pause")
            {
                _yard.Hold(0.1f, Key.P);
            }
            else if (isIn)
            {
                EventManager.Instance.LockInput(this);
            }
            else
            {
                EventManager.Instance.UnlockInput(this);
            }
        }
    }

    [Fact]
    public void Who_dies_on_the_way_to_the_ladder_falls_down_and_can_use_it_again()
    {
        _yard.Put(5.75f, 0f, -16f, 180f);
        _yard.Hold(0.1f, Key.F);
        Assert.True(PlayedYard.Hub.Climb.Active);
        // Stops the climb directly, right after F, while he is still on his way to the ladder.
        PlayedYard.Hub.Climb.Stop();
        _yard.Run(1.2f);
        Assert.Equal(0.3f, PlayedYard.Motor.PhysicsGravityModifier);
        Assert.Equal(0.03f, PlayedYard.Place.Y, 0.01f);

        _yard.Put(5.75f, 0f, -16f, 180f);
        _yard.Hold(0.1f, Key.F);
        _yard.Run(0.5f);
        _yard.Hold(0.1f, Key.Space);
        Assert.False(PlayedYard.Hub.Climb.Active);
        _yard.Run(1f);
        // He took hold from z −16, so letting go with Space must have moved him more than 0.2 m
        // away from the ladder.
        Assert.True(PlayedYard.Place.Z > -15.8f);
    }

    [Fact]
    public void Whose_ladder_goes_with_its_level_walks_and_falls_in_the_next_one()
    {
        _yard.Put(5.75f, 0f, -16f, 180f);
        _yard.Hold(0.1f, Key.F);
        _yard.Run(0.7f);
        _yard.Hold(0.5f, Key.W);
        Assert.True(PlayedYard.Hub.Climb.Active && PlayedYard.Place.Y > 0.5f);

        // The climb is still active when its ladder is destroyed, and the test does not stop it.
        // It has to end by itself and give back the gravity.
        Objects.FindAll<Climb>().ForEach(ladder => Objects.Destroy(ladder.Entity));
        _yard.Run(1.2f);
        Assert.Equal((false, 0.3f), (PlayedYard.Hub.Climb.Active, PlayedYard.Motor.PhysicsGravityModifier));
        Assert.Equal(0.03f, PlayedYard.Place.Y, 0.01f);
    }

    public void Dispose() => _yard.Dispose();

    /// <summary>Answers for the player's health as his damage handler will.</summary>
    private sealed class HealthReader
    {
        /// <summary>
        /// No code here reads this directly. It is handed over through Hub.Register with the whole
        /// object, so a new name could break the link.
        /// </summary>
        private float OnValue_MaxHealth => 100f;
    }
}
