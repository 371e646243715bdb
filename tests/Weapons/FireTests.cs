using System;
using System.Globalization;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What burns on after the flames of a short jet have left it.</summary>
public sealed class FireTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public FireTests()
    {
        _bag.AddGround();
        new Entity("Surface").Add<NavigationSurface>().BuildNow();
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.1f, -30f));
        _bag.Run(1f);
    }

    [Theory]
    [InlineData("BrittleCrate", 20f)]
    [InlineData("FuelDrum", 50f)]
    [InlineData("RaiderDummy", 50f)]
    public void Things_burn_on_until_nothing_is_left_or_the_fire_goes_out(string prop, float harm)
    {
        Entity thing = _bag.Place($$"""{ template: "Props/{{prop}}", position: [0, 0, 4] }""");
        Destructable whole = thing.GetInChildren<Destructable>()!;
        Flamable fire = thing.GetInChildren<Flamable>()!;
        Touch(fire, 0.4f);
        float before = whole.HealthAmount;
        Assert.True(fire.IsBurning);
        _bag.Run(3f);
        Assert.True(whole.HealthAmount <= MathF.Max(before - harm, 0f), whole.HealthAmount.ToString(CultureInfo.InvariantCulture));
        _bag.Run(8f);
        Assert.False(fire.IsBurning);
    }

    [Fact]
    public void A_burning_boar_runs_until_the_fire_goes_out()
    {
        Entity boar = _bag.Place("""{ template: "Creatures/Boar", position: [0, 0, 4], rotation: [0, 90, 0] }""");
        AnimalHealth health = boar.Get<AnimalHealth>()!;
        _bag.Run(0.5f);
        Touch(boar.GetInChildren<Flamable>()!, 0.3f);
        float before = health.CurrentHealth;
        Assert.Contains(boar.GetAllInChildren<Flamable>(), limb => limb.IsBurning);
        _bag.Run(2f);
        Assert.True(boar.Get<Animal>()!.IsOverridedBy<RunFromSound>());
        Assert.InRange(health.CurrentHealth, 1f, before - 4f);
        Assert.True(Vector3.Distance(boar.Transform.Position, new Vector3(0f, 0f, 4f)) > 3f);
        _bag.Run(6f);
        Assert.DoesNotContain(boar.GetAllInChildren<Flamable>(), limb => limb.IsBurning);
    }

    public void Dispose() => _bag.Dispose();

    /// <summary>As the particles of a jet do, which fly only where somebody sees them.</summary>
    private void Touch(Flamable fire, float seconds)
    {
        Flame jet = _bag.Place("""{ components: [{ $type: "Flame" }] }""").Get<Flame>()!;
        for (float time = 0f; time < seconds; time += 0.02f)
        {
            fire.Entity.Get<IFlameInteractionHandler>()!.Interact(jet, null);
            fire.OnFlameHit(jet, null);
            _bag.Run(0.02f);
        }
    }
}
