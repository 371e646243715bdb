/*
 * Tests two ways of bending limbs towards a goal: a chain of bones that reaches for a point, and
 * feet that are laid on uneven ground. Each test places a small scene from text, lets it run until
 * the limbs have settled and then measures the positions of the bones.
 */
using System;
using System.Globalization;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class IKTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>Three bones of half a metre, and how far off the target is.</summary>
    [Theory]
    [InlineData(0.9f, 0.9f)]
    [InlineData(3f, 1.5f)]
    public void A_chain_of_bones_reaches_for_its_target(float distance, float reached)
    {
        // The invariant culture writes 0.9 with a point; a decimal comma would split the number in
        // the position list.
        Entity chain = _test.Content.Place(string.Create(CultureInfo.InvariantCulture, $$"""
            {
              name: "Chain", components: [{ $type: "GenericIKChain", target: "#goal", nodes: [
                { bone: "#first" }, { bone: "#second" }, { bone: "#third", customIKPosition: "#tip" },
              ] }],
              children: [
                { id: "goal", position: [0.1, {{distance}}, 0.05] },
                { id: "first", children: [{ id: "second", position: [0, 0, 0.5], children: [
                  { id: "third", position: [0, 0, 0.5], children: [{ id: "tip", position: [0, 0, 0.5] }] },
                ] }] },
              ],
            }
            """));
        _test.Run(200);
        Vector3 tip = chain.FindInChildren("tip")!.Transform.Position;
        // The chain starts out along z while the goal is almost straight up. Its three bones of
        // 0.5 m reach 1.5 m at most, so a goal 3 m away leaves the tip at 1.5, still pointing at
        // it. The tip counts, not the third bone, whose own position is only 1 m along the chain.
        Assert.InRange(tip.Length(), reached - 0.1f, reached + 0.1f);
        Assert.InRange(Angles.Between(tip, chain.FindInChildren("goal")!.Transform.Position), 0f, 6f);
    }

    /// <summary>One foot stands on a board, whose height is given, the other one on the floor.</summary>
    [Fact]
    public void Feet_are_laid_on_the_ground_below_them()
    {
        // The board's centre is at -0.5 + 0.1 = -0.4 and it is 1 m high, so its top is 0.1 m above
        // the floor. It covers x from -1 to 0, below the left foot only.
        _test.Content.Place("""
            { name: "Floor", position: [0, -0.5, 0], components: [{ $type: "BoxCollider", size: [9, 1, 9] }], children: [
              { position: [-0.5, 0.1, 0], components: [{ $type: "BoxCollider", size: [1, 1, 2] }] },
            ] }
            """);
        Entity person = _test.Content.Place("""
            {
              template: "People/Raider1", scale: 1, components: [
                { $type: "HeldFeet", $enabled: false },
                { $type: "FootIK", positionShift: -0.02, leftKnee: "#shinL", leftLowerLeg: "#footL", leftFootReference: "#soleL",
                  rightKnee: "#shinR", rightLowerLeg: "#footR", rightFootReference: "#soleR" },
              ],
              inside: { footL: { children: [{ id: "soleL" }] }, footR: { children: [{ id: "soleR" }] } },
            }
            """);
        _test.Run(30);
        float left = person.FindInChildren("footL")!.Transform.Position.Y, right = person.FindInChildren("footR")!.Transform.Position.Y;
        // The feet must differ by the board's 0.1 m, give or take 0.02. The right one shows how
        // high the foot bone lies above plain floor.
        Assert.InRange(left - right, 0.08f, 0.12f);
        Assert.InRange(right, 0.07f, 0.11f);
    }

    public void Dispose() => _test.Dispose();
}
