/*
 * Fixes the exact results of the number, range, angle and layer helpers. Most tests feed a few
 * hand-computed cases to one helper; the cases sit on ties, signs and limits, where a small change
 * in the arithmetic would show.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class MathUtilityTests
{
    /// <summary>
    /// The first and last cases are ties after scaling: 0.0125 times 100 is 1.25 and goes to 1,
    /// while 0.015 gives 1.5 and goes to the even 2. 1234.5 goes down to the even 1234.
    /// </summary>
    [Theory]
    [InlineData(0.0125f, 100f, 0.01f)]
    [InlineData(0.015f, 100f, 0.02f)]
    [InlineData(1.2345f, 1000f, 1.234f)]
    public void Decimals_are_rounded_to_even(float value, float factor, float expected)
    {
        Assert.Equal(expected, zt_MathUtility.ReduceDecimals(value, factor), 6);
    }

    /// <summary>
    /// Cutting goes towards zero, so -1.239 becomes -1.23 and not -1.24.
    /// </summary>
    [Theory]
    [InlineData(1.239f, 2, 1.23f)]
    [InlineData(-1.239f, 2, -1.23f)]
    [InlineData(2.999f, 0, 2f)]
    public void Decimals_are_cut_off(float value, int digits, float expected)
    {
        MathfHelper.Round(ref value, digits);
        Assert.Equal(expected, value, 6);
    }

    [Fact]
    public void Invalid_numbers_keep_the_former_ones()
    {
        // Only the invalid component is taken from the former vector; x and z stay new.
        Assert.Equal(new Vector3(1f, 5f, 3f), zt_MathUtility.NaNSafeVector3(new(1f, float.NaN, 3f), new(4f, 5f, 6f)));
        Assert.Equal(Quaternion.Identity, zt_MathUtility.NaNSafeQuaternion(new(float.NaN, float.NaN, float.NaN, float.NaN), Quaternion.Identity));
    }

    /// <summary>
    /// Ends given in the wrong order are swapped, 8 and 3 to 3 and 8, and ends outside the limits
    /// are pulled in, -5 and 20 to 0 and 10.
    /// </summary>
    [Theory]
    [InlineData(8f, 3f, 3f, 8f)]
    [InlineData(-5f, 20f, 0f, 10f)]
    public void A_range_stays_within_its_bounds(float from, float to, float least, float most)
    {
        var range = new RangedFloat(0f, 10f, from, to);
        Assert.Equal((least, most), (range.MinValue, range.MaxValue));
        Assert.All(Enumerable.Range(0, 100), _ => Assert.InRange(range.Random, least, most));

        // Lowering the limit alone leaves the chosen value as it was; only Check pulls it in, here
        // from 8 or 10 to 5.
        range.Max = 5f;
        Assert.Equal(most, range.MaxValue);
        range.Check();
        Assert.Equal(MathF.Min(most, 5f), range.MaxValue);
    }

    /// <summary>
    /// Forward is +Z and +X counts as positive; a point straight behind gives 180, not -180.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 1f, 0f)]
    [InlineData(1f, 0f, 0f, 90f)]
    [InlineData(-1f, 0f, 0f, -90f)]
    [InlineData(0f, 0f, -1f, 180f)]
    public void Angles_to_a_point_are_signed(float x, float y, float z, float expected)
    {
        Assert.Equal(expected, zt_3DUtility.LookAtAngle(Vector3.Zero, Vector3.UnitZ, new Vector3(x, y, z)), 3);
    }

    /// <summary>
    /// The target lies at 75 degrees and the parent at 30, so a full turn adds 45 and an amount of
    /// 0 leaves the bone at 30.
    /// </summary>
    [Theory]
    [InlineData(1f, 45f)]
    [InlineData(0f, 0f)]
    public void A_bone_turns_as_far_as_asked(float amount, float yaw)
    {
        Quaternion parent = Angles.ToRotation(0f, 30f, 0f);
        Quaternion turned = zt_3DUtility.GetBoneLookRotationInWorldSpace(
            parent, parent, Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(0f, 75f, 0f)), amount, Vector3.UnitZ, Vector3.UnitY, Quaternion.Identity);
        Assert.Equal(30f + yaw, Angles.FromRotation(turned).Y, 2);
    }

    [Fact]
    public void Layer_masks_have_their_fixed_values()
    {
        // Compared as unsigned numbers because some masks have the top bit set and would be
        // negative as an int.
        uint[] masks =
        [
            (uint)zt_Layer.Mask.BulletBlockers.Bits, (uint)zt_Layer.Mask.ExternalBlockers.Bits,
            (uint)zt_Layer.Mask.PhysicsBlockers.Bits, (uint)zt_Layer.Mask.IgnoreWalkThru.Bits,
        ];
        Assert.Equal([0x92FFFFEB, 0x973FFFFB, 0x50200000, 0xD2FFFFEB], masks);
        Assert.False(zt_Layer.IsInMask(30, 0x40000000));
    }
}
