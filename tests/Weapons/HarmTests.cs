/*
 * Uses four weapons on six kinds of target and lists the kinds that lost no health. For each kind
 * It_hurts_each_kind places a copy, reads its health, lets Use strike and reads it again. The
 * targets share one place and one world, so target and weapon must be gone before the next kind
 * comes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Weapons that don't shoot, on all that lives or breaks: people, beasts, the kindled and things.</summary>
public sealed class HarmTests : IDisposable
{
    private static readonly Vector3 place = new(0f, 0f, 8f);

    private readonly BagFixture _bag = new();

    public HarmTests()
    {
        new Entity("Register").Add<ControllerScript>();
        _bag.AddGround();
        _bag.Run(1f);
    }

    [Theory]
    [InlineData("A raider's grenade")]
    [InlineData("Burning spirits")]
    [InlineData("A rocket")]
    [InlineData("A flame thrower")]
    public void It_hurts_each_kind(string weapon)
    {
        // Names are gathered rather than asserted one by one, so that a failure shows all the
        // kinds that a weapon spares.
        var unhurt = new List<string>();
        foreach (string kind in (ReadOnlySpan<string>)[
            "Characters/RaiderWithCarbine", "Creatures/Wolf", "Creatures/CinderHound", "Creatures/AshShape", "Props/FuelDrum",
            "Props/BrittleCrate"])
        {
            Entity target = Assets.Load<Entity>(kind)!.Copy(place, Quaternion.Identity);
            _bag.Run(0.1f);
            float whole = FindHealth(target);
            Use(weapon, target);
            if (FindHealth(target) >= whole)
            {
                unhurt.Add(kind);
            }

            Objects.Destroy(target);
            _bag.Run(0.1f);
        }

        Assert.Empty(unhurt);
    }

    public void Dispose() => _bag.Dispose();

    private void Use(string weapon, Entity target)
    {
        // People and beasts with a TargetScript are aimed at by its transform; for the others a
        // point 0.4 above the ground serves.
        Vector3 middle = target.Get<TargetScript>() is { } somebody
            ? somebody.targetObjectTransform.Position
            : place + new Vector3(0f, 0.4f, 0f);
        switch (weapon)
        {
            case "A raider's grenade":
                Assets.Load<Entity>("Weapons/Thrown/RaiderBlast")!.Copy(place + new Vector3(1.2f, 0.1f, 0f), Quaternion.Identity);
                _bag.Run(0.1f);
                break;
            case "Burning spirits":
                // A crate needs four seconds to catch fire.
                Entity fire = Assets.Load<Entity>("Weapons/Thrown/BurningSpirits")!.Copy(place, Quaternion.Identity);
                _bag.Run(5f);
                // A fire that burnt on would harm the next target as well.
                Objects.Destroy(fire);
                break;
            case "A rocket":
                // The rocket starts 5 before the target and unturned, so it flies along +z towards
                // it.
                RPGRocket rocket = TakePart<RPGRocket>("Weapons/RocketLauncher", middle - new Vector3(0f, 0f, 5f));
                rocket.Shoot(explodeFromStart: false, default);
                _bag.Run(0.4f);
                Objects.Destroy(rocket.Entity);
                break;
            // The flame thrower is the remaining case, so a misspelt weapon would end up here too.
            default:
                Entity jet = TakePart<Flame>("Weapons/FlameThrower", middle - new Vector3(0f, 0f, 3f)).Entity;
                jet.Get<Particles>()!.Play();
                _bag.Run(5f);
                Objects.Destroy(jet);
                break;
        }
    }

    /// <summary>
    /// Copies just the part out of the weapon's prefab, without the weapon or a player. Inactive
    /// parts count, as a weapon may keep its rocket hidden.
    /// </summary>
    private static T TakePart<T>(string weapon, Vector3 from)
        where T : Component
    {
        return Assets.Load<Entity>(weapon)!.GetInChildren<T>(includeInactive: true)!.Entity.Copy(from, Quaternion.Identity).Get<T>()!;
    }

    /// <summary>
    /// The first kind of health that is found decides. A broken thing may be inactive, so the
    /// search for its Destructable includes such parts; otherwise a destroyed crate would give null
    /// instead of 0.
    /// </summary>
    private static float FindHealth(Entity target)
    {
        return target.Get<HealthScript>() is { } person ? person.health
            : target.Get<AnimalHealth>() is { } beast ? beast.CurrentHealth
            : target.GetInChildren<Destructable>(includeInactive: true)!.HealthAmount;
    }
}
