/*
 * Steps a spring by hand and checks its state against numbers worked out on paper. FixedUpdate
 * turns the distance from rest into velocity, damps it and moves the state, which goes to the
 * transform unless auto-update is off. For pushes, soft forces and fading, MakeFree gives a spring
 * without pull or damping, so that the state shows nothing but the forces.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SpringTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly Transform _transform = new Entity("Sprung").Transform;

    [Fact]
    public void A_step_pulls_towards_rest_and_writes_the_transform()
    {
        _transform.LocalPosition = Vector3.UnitX;
        var spring = new zt_Spring(_transform, zt_Spring.UpdateMode.Position);

        spring.FixedUpdate();
        // Half of the distance 1 becomes velocity and 0.75 of that remains: 0.375 towards rest,
        // which leaves 0.625.
        Assert.Equal(0.625f, _transform.LocalPosition.X);
        spring.FixedUpdate();
        // The velocity carries over: (0.375 + 0.3125) * 0.75 = 0.515625, which leaves 0.109375.
        Assert.Equal(0.625f - (((0.375f + (0.625f * 0.5f)) * 0.75f)), _transform.LocalPosition.X, 5);

        for (int i = 0; i < 200; i++)
        {
            spring.FixedUpdate();
        }

        Assert.True(zt_MathUtility.IsSame(spring.State, Vector3.Zero));
    }

    [Theory]
    [InlineData(1f, 1f, 1)]
    [InlineData(0.3f, 1f, 1)]
    [InlineData(2.5f, 0.8f, 2)]
    [InlineData(4f, 1f, 4)]
    [InlineData(500f, 1f, 120)]
    public void A_soft_force_is_spread_over_steps(float frames, float total, int steps)
    {
        var spring = MakeFree();
        spring.AddSoftForce(Vector3.UnitX * 120f, frames);
        // The first share acts at once, before any step.
        float first = spring.State.X;
        int count = 0;
        do
        {
            count++;
            // Velocity is cleared and rest moved to the current state, so only a further share of
            // the force can move the spring. The loop ends with the first step that brings none.
            spring.Stop();
            spring.RestState = spring.State;
            spring.FixedUpdate();
        }
        while (spring.State != spring.RestState);

        Assert.Equal(steps, count);
        // A share is the force divided by the frames, of which only whole ones are served: 120
        // over 2.5 gives two shares of 48, so 96 or 0.8 of the total. Below one frame the whole
        // force comes at once, and 500 frames are cut to 120.
        Assert.Equal(total * 120f, first * count, 3);
    }

    [Fact]
    public void Slow_motion_weakens_no_push_and_standstill_ignores_it()
    {
        Time.Scale = 0.5f;
        var spring = MakeFree();
        spring.AddForce(Vector3.UnitX);
        Assert.Equal(1f, spring.State.X);

        Time.Scale = 0f;
        spring.AddForce(Vector3.UnitX);
        Assert.Equal(1f, spring.State.X);
    }

    [Fact]
    public void Forces_fade_in()
    {
        var spring = MakeFree();
        spring.ForceVelocityFadeIn(1f);
        spring.AddForce(Vector3.UnitX);
        Assert.Equal(0f, spring.State.X);

        _world.Run(25);
        spring.FixedUpdate();
        spring.AddForce(Vector3.UnitX);
        // After 25 frames half of the one-second fade has passed, so a push of 1 counts 0.5.
        Assert.Equal(0.5f, spring.State.X, 3);
    }

    [Fact]
    public void Without_auto_update_the_transform_is_left_alone()
    {
        _transform.LocalEulerAngles = new Vector3(10f, 0f, 0f);
        var spring = new zt_Spring(_transform, zt_Spring.UpdateMode.RotationAdditiveLocal, autoUpdate: false);
        spring.FixedUpdate();

        // The angle of 10 shrinks by the same factor of 0.625, but only inside the spring.
        Assert.Equal(6.25f, spring.State.X, 3);
        Assert.Equal(10f, _transform.LocalEulerAngles.X, 3);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>A spring that only its forces move.</summary>
    private zt_Spring MakeFree() => new(_transform, zt_Spring.UpdateMode.Position) { Stiffness = Vector3.Zero, Damping = Vector3.One };
}
