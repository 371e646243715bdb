/*
 * Gathers what Fighter needs to know of a weapon, from its item, the components of its template
 * and the lengths of its animation clips. Of lets in only templates with a MelleWeapon or a
 * Firearm, and the constructor relies on that. A blade leaves the constructor early and keeps the
 * defaults, above all Rounds as null, by which Fighter and Life tell it from a gun.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>A weapon in the player's hands: item, template and the length of its clips.</summary>
internal sealed class Gun
{
    private readonly float _reload;
    private readonly float _reloadOfEach;

    private Gun(WeaponItem item, Entity template)
    {
        Item = item;
        Dictionary<string, AnimatorState> states = template.Get<Animator>()!.Controller!.layers[0].states;
        // A state that the controller lacks counts as 0 s, so Cycle also holds for weapons with
        // only one of the two clips.
        float Length(string state) => states.TryGetValue(state, out AnimatorState? found) ? found.clip!.Length : 0f;
        Cycle = Length("Fire") + Length("Work");
        if (template.TryGet(out MelleWeapon? blade))
        {
            Damage = blade.Read<float>("attackADamage");
            Range = blade.EffectiveDistance;
            return;
        }

        Firearm firearm = template.Get<Firearm>()!;
        Rounds = Stack.Find(item.Ammo!);
        Damage = item.Damage;
        Range = firearm.Read<float>("fireRange");
        Falloff = firearm.Read<Curve>("damageModifierOverDistance");
        Pellets = firearm is Shotgun ? firearm.Read<int>("roundsCount") : 1;
        // Accuracy 80 gives 0.2 * 0.1 = 0.02 on top of the dispersion. The clamp keeps this part
        // between 0 and 0.1.
        HipSpread = (Math.Clamp((100f - item.Accuracy) * 0.01f, 0f, 1f) * 0.1f) + firearm.Read<float>("dispersion");
        Spread = HipSpread / (firearm is IZoomableWeapon ? firearm.Read<float>("zoomedAccuracyScaler") : 1f);
        // With this state, opening and closing count once and the longer loading clip counts for
        // each round. Without it, the longer reload clip is the whole time.
        bool isLoadedSingly = states.ContainsKey("Reload open");
        _reload = isLoadedSingly ? Length("Reload open") + Length("Reload close")
            : MathF.Max(Length("Reload"), Length("Reload empty"));
        _reloadOfEach = isLoadedSingly ? MathF.Max(Length("Load 1"), Length("Reload")) : 0f;
    }

    public WeaponItem Item { get; }

    /// <summary>None for blades.</summary>
    public BaseItem? Rounds { get; }

    public float Damage { get; }

    public float Range { get; }

    public int Pellets { get; } = 1;

    public Curve Falloff { get; } = Curve.Constant(1f);

    /// <summary>How far a shot strays for each metre, from the hip and aimed.</summary>
    public float HipSpread { get; }

    public float Spread { get; }

    /// <summary>Seconds from shot to shot.</summary>
    public float Cycle { get; }

    /// <summary>Blades and guns that fire straight; none for bows and what throws fire.</summary>
    public static Gun? Of(WeaponItem item)
    {
        Entity? template = Assets.Load<Entity>("Weapons/" + item.PrefabName);
        return template != null && (template.Get<MelleWeapon>() != null || template.Get<Firearm>() != null)
            ? new Gun(item, template) : null;
    }

    /// <summary>
    /// Opening and closing of 2 s and 0.5 s for each round make 5 s for six rounds.
    /// </summary>
    public double GetReloadTime(int rounds) => _reload + (_reloadOfEach * rounds);
}
