/*
 * Pins down the conventions of the engine's mathematics: the order and direction of rotations, the
 * shape of curves, and the range, repeatability and spread of random numbers. Expected values are
 * worked out by hand, or as ranges where chance is involved. A change that breaks one of these
 * would turn or place existing content differently.
 */
using System.Globalization;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What angles, curves and random numbers mean; all content is written by it.</summary>
public sealed class NumbersTests
{
    [Theory]
    [InlineData(30f, 0f, 0f, "0 -0.5 0.87", "0 0.87 0.5")]
    [InlineData(0f, 90f, 0f, "1 0 0", "0 1 0")]
    [InlineData(0f, 0f, 90f, "0 0 1", "-1 0 0")]
    [InlineData(30f, 90f, 90f, "0.87 -0.5 0", "0 0 1")]
    public void Rotations_turn_by_roll_then_pitch_then_yaw(float pitch, float yaw, float roll, string forward, string up)
    {
        // Positive pitch looks down and positive yaw turns towards +X. In the last case roll takes
        // up to -X, pitch leaves it there, and yaw brings it to +Z; another order would give
        // another result.
        Quaternion rotation = Angles.ToRotation(pitch, yaw, roll);
        Assert.Equal((forward, up), (Turn(Vector3.UnitZ), Turn(Vector3.UnitY)));

        string Turn(Vector3 axis)
        {
            Vector3 turned = Vector3.Transform(axis, rotation);
            // The small addition lifts tiny negative remainders above zero and is too small to
            // change the two decimals. The invariant culture keeps the decimal point the same on
            // each machine.
            return string.Join(' ', new[] { turned.X, turned.Y, turned.Z }
                .Select(part => (part + 0.0001f).ToString("0.##;-0.##;0", CultureInfo.InvariantCulture)));
        }
    }

    [Fact]
    public void Angles_are_read_back_between_0_and_360()
    {
        // Angles outside the range come back as the same direction within it: -10 as 350, -90 as
        // 270 and 370 as 10.
        Vector3 angles = Angles.FromRotation(Angles.ToRotation(-10f, -90f, 370f));
        Assert.True((angles - new Vector3(350f, 270f, 10f)).Length() < 0.01f, $"{angles}");
    }

    [Fact]
    public void Curves_are_cubic_between_their_keys_and_hold_the_end_values()
    {
        Curve curve = Curve.EaseInOut(0f, 0f, 2f, 10f);
        // At 0.5 a quarter of the way is done: 3 × 0.25² - 2 × 0.25³ = 0.15625, times 10 is
        // 1.5625. The times -1 and 3 lie outside the keys and give the end values.
        Assert.Equal([0f, 1.5625f, 5f, 10f], new[] { -1f, 0.5f, 1f, 3f }.Select(curve.Evaluate));
    }

    [Fact]
    public void Random_whole_numbers_leave_out_the_upper_end()
    {
        // With 200 draws it is all but certain that 3, 4 and 5 each turn up, while a 6 would fail
        // the test.
        Assert.Equal([3, 4, 5], Enumerable.Range(0, 200).Select(_ => Chance.Between(3, 6)).Distinct().Order());
    }

    [Fact]
    public void The_same_seed_brings_the_same_choices_whatever_is_only_seen()
    {
        Chance.Seed(4);
        int[] first = Enumerable.Range(0, 20).Select(_ => Chance.Below(1000)).ToArray();
        Chance.Seed(4);
        // Multiplying by 0 leaves the limit at 1000 but still draws from Effects. Those draws must
        // not advance the sequence that was seeded.
        Assert.Equal(first, Enumerable.Range(0, 20).Select(_ => Chance.Below(1000 + (0 * Chance.Effects.Below(9)))));
    }

    /// <summary>Half of a disc's area lies within 0.71 of its middle, half of a ball within 0.79.</summary>
    [Fact]
    public void Random_points_fill_circle_and_sphere_evenly()
    {
        var dice = new Dice();
        // A fixed seed gives the same points on each run, so the counts below can't fail by
        // chance.
        dice.Seed(1);
        float[] flat = Enumerable.Range(0, 4000).Select(_ => dice.InCircle.Length()).ToArray();
        float[] round = Enumerable.Range(0, 4000).Select(_ => dice.InSphere.Length()).ToArray();
        Assert.True(flat.Max() <= 1.0001f && round.Max() <= 1.0001f);
        // Half of 4000 is 2000, with 150 allowed either way. If the distance itself were drawn
        // evenly, about 2828 points would lie this near the middle of the disc and about 3175 in
        // the ball.
        Assert.InRange(flat.Count(length => length < 0.7071f), 1850, 2150);
        Assert.InRange(round.Count(length => length < 0.7937f), 1850, 2150);
    }
}
