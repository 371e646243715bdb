/*
 * Checks how curves over the hours of a day give a value between their stamps, at stamps that
 * nearly coincide, and without stamps.
 */
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ParameterCurveTests
{
    [Theory]
    [InlineData(3.0, 0.125f)]
    [InlineData(6.0, 0f)]
    [InlineData(9.0, 0.5f)]
    [InlineData(12.0, 1f)]
    [InlineData(21.0, 0.375f)]
    public void A_value_runs_from_stamp_to_stamp_and_over_midnight(double hour, float expected)
    {
        // The stamps are out of order on purpose. Hour 21 is 3 of the 12 hours from 18 to 6, so
        // 0.5 falls by a quarter to 0.375.
        var curve = new FloatCurve(new FloatTimeStamp(18, 0.5f), new FloatTimeStamp(6, 0f), new FloatTimeStamp(12, 1f));
        Assert.Equal(expected, curve.GetForTime((float)(hour / 24.0)), 0.0001f);
    }

    [Fact]
    public void Stamps_that_almost_coincide_are_a_leap_to_the_later_one()
    {
        var curve = new FloatCurve(new FloatTimeStamp(6, 1f), new FloatTimeStamp(6.008, 5f), new FloatTimeStamp(12, 5f));
        // Halfway between the two stamps an even mix would give 3.
        Assert.Equal(5f, curve.GetForTime(6.004f / 24f));
    }

    [Fact]
    public void A_curve_without_stamps_changes_nothing_and_says_so_once()
    {
        using var test = new TestWorld();
        var curve = new ColorCurve();
        Assert.Equal(Color.Red, curve.GetForTime(0.5, Color.Red));
        Assert.Equal(Color.Red, curve.GetForTime(0.6, Color.Red));
        Assert.Single(test.TakeErrors());
    }
}
