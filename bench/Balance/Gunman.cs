/*
 * Turns the settings of an armed person into averages for a simulated fight, and into what can be
 * taken from him afterwards. The constructor spreads the shots of a mean volley over its firing,
 * pause and share of reloading. Fighter multiplies GetHits by exposure and time step to get the
 * chance of a hit, and asks GetDamage for each one.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>Somebody who shoots, by the numbers of his template.</summary>
internal sealed class Gunman
{
    private readonly Bullet _bullet;
    private readonly double _shotsInSecond;

    public Gunman(Entity person)
    {
        GunScript gun = person.Get<GunScript>()!;
        Health = person.Get<HealthScript>()!.health;
        Sight = person.Get<TargetScript>()!.maxDistToNoticeTarget;
        Loot = Loot.Of(person);
        Place = person.Transform.Position;
        _bullet = gun.Read<Bullet>("bulletInfo");
        int burst = gun.Read<int>("shotsPerBurst"), magazine = gun.Read<int>("bulletsUntilReload");
        // Whole bursts, averaged without the upper end: 6 to 12 rounds in bursts of 3 give (2 + 4
        // - 1) / 2 = 2.5.
        double bursts = ((gun.Read<int>("minRoundsPerVolley") / burst) + (gun.Read<int>("maxRoundsPerVolley") / burst) - 1) / 2.0;
        double shots = Math.Min(magazine, bursts * burst);
        // Only the gaps count: 2.5 bursts of 3 have 1.5 gaps between bursts and 5 within them.
        double firing = ((bursts - 1) / gun.Read<float>("rateOfFire")) + (bursts * (burst - 1) / gun.Read<float>("burstFireRate"));
        double pause = gun.Read<float>("minPauseTime") + (gun.Read<float>("randomPauseTimeAdd") / 2);
        // A volley bears its part of a reload: 7.5 shots from a magazine of 30 cost a quarter of
        // it.
        double reloading = shots / magazine * gun.Read<float>("reloadTime");
        _shotsInSecond = shots * gun.Read<int>("pelletsPerShot") / (firing + pause + reloading);

        GunBehaviour held = person.GetInChildren<GunBehaviour>(includeInactive: true)!;
        var weapon = (WeaponItem)held.Read<ItemReference>("gunItem").Template!;
        Gun = weapon;
        // Whole numbers: a magazine of 25 leaves 12 rounds.
        Rounds = new Stack(Stack.Find(weapon.Ammo!), magazine / 2);
        var marked = (WeaponItem)weapon.Copy();
        held.Read<List<MetaTag>>("tagsToAdd").ForEach(tag => marked.Meta.AddTag(tag.Name));
        MarkedGun = marked;
    }

    public float Health { get; }

    public Vector3 Place { get; }

    public float Sight { get; }

    public Loot? Loot { get; }

    /// <summary>What he drops, and how traders see it.</summary>
    public WeaponItem Gun { get; }

    public WeaponItem MarkedGun { get; }

    public Stack Rounds { get; }

    /// <summary>Hits in a second on somebody who stands there.</summary>
    public double GetHits(double distance)
    {
        // At a stray of 1 m, 0.35 * 0.95 of the shots hit, about a third. At distance 0 the
        // quotients are infinite and the caps make them 1.
        double stray = _bullet.dispersion * distance;
        return distance > _bullet.fireRange ? 0 : _shotsInSecond * Math.Min(1, 0.35 / stray) * Math.Min(1, 0.95 / stray);
    }

    public double GetDamage(double distance)
    {
        return _bullet.damage * _bullet.damageFalloff.Evaluate((float)distance / _bullet.fireRange);
    }
}
