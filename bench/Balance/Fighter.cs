using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// The player in a fight: what he brings along, and what is left of him. It is rough, but somebody who only stands there lives as
/// long as in the game's own fights and hunts, and a good shot behind a stone loses as much. Whoever changes how minds and beasts
/// attack has to compare that again.
/// </summary>
internal sealed partial class Fighter(Valley valley, Random random, float difficulty)
{
    /// <summary>The share of shots at a head, and what those do.</summary>
    private const double Heads = 0.12;
    private const double HeadShot = 2.2;

    private readonly double _bleedingEnds = valley.Wounds.RemoveBleedingSpeed;
    private readonly float _bleedingHurts = valley.Wounds.Read<float>("bleedingThreshold");
    private readonly Curve _harmOfBleeding = valley.Wounds.Read<Curve>("damageOverAmount");
    private readonly List<BleedingHandler.BleedingData> _wounds = valley.Wounds.Read<List<BleedingHandler.BleedingData>>("data");

    /// <summary>Until he may shoot again.</summary>
    private double _wait;

    public double Health { get; set; } = 100;

    public double Bleeding { get; set; }

    public bool IsDead => Health <= 0;

    public required Gun Gun { get; set; }

    /// <summary>For when nothing is left to shoot with.</summary>
    public required Gun Blade { get; init; }

    public int Loaded { get; set; }

    public int Spare { get; set; }

    public double Aim { get; init; }

    /// <summary>How much better he does all that for what he has learned.</summary>
    public double Force { get; init; } = 1;

    public double Spread { get; init; } = 1;

    public double Pace { get; init; } = 1;

    /// <summary>The strength of what he wears, and of how many pieces it is.</summary>
    public int Armor { get; init; }

    public int Pieces { get; init; }

    public void Bleed(double seconds)
    {
        if (Bleeding > _bleedingHurts)
        {
            Health -= _harmOfBleeding.Evaluate((float)Bleeding) * difficulty * seconds;
        }

        Bleeding = Math.Max(0, Bleeding - (_bleedingEnds * seconds));
    }

    private void Take(double damage, DamageInfo.DamageType type)
    {
        bool meetsArmor = type == DamageInfo.DamageType.Physical && random.NextDouble() < (Pieces * 0.5) - 0.2;
        float hurt = (float)(damage * difficulty * (meetsArmor ? 1 - (Armor / 100.0) : 1));
        Health -= hurt;
        BleedingHandler.BleedingData wound = _wounds.Find(wound => wound.type == type)!;
        if (random.NextDouble() <= wound.bleedingChanceOverDamage.Evaluate(hurt) * difficulty)
        {
            Bleeding = Math.Min(100, Bleeding + (wound.bleedingAmountOverDamage.Evaluate(hurt) * difficulty));
        }
    }

    /// <summary>Reloads if he must. Whether he has anything to shoot with in this moment.</summary>
    private bool IsReady(double step)
    {
        _wait -= step;
        if (_wait > 0)
        {
            return false;
        }

        if (Gun.Rounds is null || Loaded > 0)
        {
            return true;
        }

        if (Spare == 0)
        {
            Gun = Blade;
            return false;
        }

        Loaded = Math.Min(Gun.Item.AmmoCount, Spare);
        Spare -= Loaded;
        _wait = Gun.GetReloadTime(Loaded) / Pace;
        return false;
    }

    /// <summary>One shot or blow at something so far away and so large, which he follows with his hand: what it does there.</summary>
    private double Strike(double distance, double width, double height, double lag, bool isAimed)
    {
        // Whoever aims takes a moment, also with what could fire faster.
        _wait = Math.Max(Gun.Cycle, 0.5);
        if (Gun.Rounds is null)
        {
            return random.NextDouble() < 0.8 ? Gun.Damage : 0;
        }

        Loaded--;
        double spread = (isAimed ? Gun.Spread : Gun.HipSpread) * (Gun.Pellets > 1 ? 1 : Spread), harm = 0;
        double handX = Stray() * (Aim + (lag / distance)), handY = Stray() * Aim;
        for (int i = 0; i < Gun.Pellets; i++)
        {
            double x = (handX + (((random.NextDouble() * 2) - 1) * spread)) * distance;
            double y = (handY + (((random.NextDouble() * 2) - 1) * spread)) * distance;
            if (Math.Abs(x) < (width / 2) + 0.1 && Math.Abs(y) < (height / 2) + 0.1)
            {
                harm += Gun.Damage / Gun.Pellets * Gun.Falloff.Evaluate((float)distance / Gun.Range);
            }
        }

        return harm * Force * (random.NextDouble() < Heads ? HeadShot : 1);
    }

    /// <summary>Mostly little.</summary>
    private double Stray()
    {
        return Math.Sqrt(-2 * Math.Log(1 - random.NextDouble())) * Math.Cos(Math.Tau * random.NextDouble());
    }
}
