/*
 * Strikes a post and a wolf with a hatchet and compares their health before and after. The
 * constructor lays the ground and puts the hatchet into the player's hand, waiting until it can be
 * used; each test then places its target and calls Strike, which makes one blow.
 */
using System;
using System.Globalization;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What a hatchet does to whatever stands before the player.</summary>
public sealed class BlowTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public BlowTests()
    {
        _bag.AddGround();
        BagFixture.Carry("Hatchet");
        BagFixture.Wear("Hatchet");
        _bag.Run(1.5f);
    }

    /// <summary>One pull is one blow, whose damage is that of either attack.</summary>
    [Theory]
    [InlineData("within reach", 1.3f, "", 55, 48)]
    [InlineData("armoured", 1.3f, "{ $type: \"MultiplyDamageModifier\", multiplier: 0.5 },", 27.5f, 24)]
    [InlineData("too far away", 2.2f, "", 0, 0)]
    public void Whoever_is_struck_is_hurt_once(string whom, float distance, string armour, float first, float other)
    {
        // A culture with a decimal comma would write 1,3 and so add a fourth number to the
        // position.
        string place = distance.ToString(CultureInfo.InvariantCulture);
        Destructable post = _bag.Place($$"""
            { position: [0, 1, {{place}}], components: [
              { $type: "BoxCollider", size: [1, 3, 0.2] }, {{armour}} { $type: "Destructable", savable: false, maxHealth: 1000 },
            ] }
            """).Get<Destructable>()!;
        Strike();

        float harm = MathF.Round(1000f - post.HealthAmount, 1);
        // Either attack may come, so both values are allowed: 55 or 48, halved by the armour to
        // 27.5 or 24. Two blows would take at least 96 and fail.
        Assert.True(harm == first || harm == other, $"{whom}: {harm}");
    }

    [Fact]
    public void A_wolf_is_hurt()
    {
        Entity wolf = _bag.Place("""{ template: "Creatures/Wolf", position: [0, 0, 1.5], rotation: [0, 90, 0] }""");
        AnimalHealth health = wolf.GetInChildren<AnimalHealth>()!;
        float before = health.CurrentHealth;
        Player.Instance!.FPCamera.SetRotation(new Vector2(35f, 0f));
        Strike();

        Assert.True(health.CurrentHealth < before - 30f, $"{health.CurrentHealth}");
    }

    public void Dispose() => _bag.Dispose();

    private void Strike()
    {
        _bag.Run(0.1f);
        Player.Instance!.FPPlayer.Attack.TryStart();
        _bag.Run(0.1f);
        Player.Instance.FPPlayer.Attack.TryStop();
        // The blow needs time to land before the health is read.
        _bag.Run(1f);
    }
}
