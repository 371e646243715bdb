using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>How the player's view moves while a ladder leads him.</summary>
public sealed class LadderViewTests
{
    /// <summary>Keys that he holds must neither drive his body nor shake his eyes, and no floor on the way may push them.</summary>
    [Theory]
    [InlineData(30f, true, Key.W)]
    [InlineData(144f, true, Key.W)]
    [InlineData(30f, false, Key.S)]
    [InlineData(144f, false, Key.S)]
    [InlineData(30f, false, Key.C)]
    [InlineData(144f, false, Key.C)]
    public void It_is_led_to_the_ladder_without_a_jerk(float framesPerSecond, bool isBelow, Key held)
    {
        using var yard = new PlayedYard(framesPerSecond);
        yard.Put(5.75f, isBelow ? 0f : 3f, isBelow ? -16f : -18.9f, isBelow ? 180f : 0f);
        PlayedYard.Eyes.SetRotation(new Vector2(isBelow ? 0f : 40f, PlayedYard.Eyes.Yaw));
        View view = PlayedYard.Player.Entity.Add<View>();
        yard.Run(0.1f);
        yard.Hold(0.1f, Key.F);
        Assert.True(PlayedYard.Hub.Climb.Active);

        yard.Hold(0.8f, held);
        Assert.True(PlayedYard.Hub.Climb.Active);
        Assert.InRange(view.HardestJerk, 0.1f, 3.3f);
    }

    [Fact]
    public void Who_dies_on_it_sinks_to_the_ground_as_anywhere()
    {
        using var yard = new PlayedYard(60f);
        yard.Put(5.75f, 0f, -16f, 180f);
        yard.Run(0.1f);
        yard.Hold(0.1f, Key.F);
        yard.Hold(0.8f, Key.W);
        Assert.True(PlayedYard.Hub.Climb.Active);

        View view = PlayedYard.Player.Entity.Add<View>();
        yard.Run(0.1f);
        PlayedYard.Player.DamageHandler.Damage(new DamageInfo(1000f, null, DamageInfo.DamageType.Unknown));
        yard.Run(2f);
        Assert.True(PlayedYard.Hub.Dead.Active);
        Assert.InRange(PlayedYard.Eyes.Transform.Position.Y, 0.2f, 0.6f);
        Assert.InRange(view.HardestJerk, 0.1f, 10f);
    }

    /// <summary>Notes the eyes when they have taken their place for the picture.</summary>
    private sealed class View : Component
    {
        private Vector3? _place;
        private Vector3? _velocity;

        /// <summary>Metres a second by which the velocity has changed from one frame to the next.</summary>
        public float HardestJerk { get; private set; }

        protected internal override void OnLate()
        {
            Vector3 place = PlayedYard.Eyes.Transform.Position;
            Vector3? velocity = (place - _place) / Time.Frame;
            HardestJerk = MathF.Max(HardestJerk, (velocity - _velocity)?.Length() ?? 0f);
            _place = place;
            _velocity = velocity;
        }
    }
}
