using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Wounds bleed: blows begin it by chance, it hurts above a threshold and ends by itself.</summary>
public sealed class BleedingHandler : SurvivalHandler, IAilment
{
    /// <summary>The share up to which it is silent.</summary>
    private const float SilentRatio = 0.2f;
    private const float SafeRatio = 0.1f;

    [Authored] private AudioSource? bleedingSound;

    /// <summary>Hurts above this level.</summary>
    [Authored] private float bleedingThreshold = 5f;

    /// <summary>How much of the bleeding stops by itself in a second.</summary>
    [Authored] private float removeBleedingSpeed = 4f;

    /// <summary>Seconds from one sound to the next at full bleeding.</summary>
    [Authored] private float bleedingDelay = 2f;

    /// <summary>Damage a second over the level.</summary>
    [Authored] private Curve damageOverAmount = Curve.Linear(0f, 0f, 100f, 10f);
    [Authored] private float maxBleedingLevel = 100f;

    /// <summary>Kinds of damage that open wounds.</summary>
    [Authored] private List<BleedingData> data = new();
    [Authored] private List<State> states = new();

    private double lastBleedPlayTime;

    public float BleedingLevel
    {
        get => Level;
        set => Level = value;
    }

    public float BleedingRatio => Ratio;

    public float RemoveBleedingSpeed => removeBleedingSpeed;

    /// <summary>Whether the player may sleep with this bleeding.</summary>
    public bool IsSafe => Ratio <= SafeRatio;

    public float Harm => Level > bleedingThreshold ? damageOverAmount.Evaluate(Level) : 0f;

    protected override string StateKey => "bleeding";

    protected override float Maximum => maxBleedingLevel;

    public void AddBleeding(float amount)
    {
        if (IsAmount(amount, "Can't add negative bleeding level"))
        {
            Level += amount;
        }
    }

    public void RemoveBleeding(float amount)
    {
        if (IsAmount(amount, "Can't remove negative amount for bleeding"))
        {
            Level -= amount;
        }
    }

    /// <summary>Damage a second, to be called every frame.</summary>
    public void ApplyBleedingDamage(float rate)
    {
        DamageHandler.Damage(new DamageInfo(rate * Time.Frame, null, DamageInfo.DamageType.Bleeding));
    }

    public void OnDamage(DamageInfo info)
    {
        foreach (BleedingData wound in data)
        {
            if (wound.type == info.Type)
            {
                if (Chance.Share <= wound.bleedingChanceOverDamage.Evaluate(info.Damage) * DifficultyScaller)
                {
                    Level += wound.bleedingAmountOverDamage.Evaluate(info.Damage) * DifficultyScaller;
                }

                return;
            }
        }
    }

    protected override void RefreshIcon()
    {
        State? band = Level > 0f ? SeverityBand.Find(states, Ratio) : null;
        Icon.IsShown = band is not null;
        if (band is not null)
        {
            Icon.Tint = band.color with { A = Icon.Tint.A };
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        DamageHandler.OnDamage.Add(OnDamage);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (Player.Instance != null)
        {
            DamageHandler.OnDamage.Remove(OnDamage);
        }
    }

    protected override void OnFrame()
    {
        if (Level == 0f)
        {
            return;
        }

        if (Harm > 0f)
        {
            ApplyBleedingDamage(Harm);
        }

        PlaySound();
        if (TimeCounter.Instance != null)
        {
            Level -= removeBleedingSpeed * TimeCounter.Instance.RealTimeDeltaTime;
        }

        // The sign beats like a pulse.
        Icon.Tint = Icon.Tint with { A = MathF.Abs(MathF.Sin((float)Time.RealNow)) };
    }

    private void PlaySound()
    {
        if (bleedingSound == null)
        {
            return;
        }

        bleedingSound.Volume = Ratio > SilentRatio ? Ratio : 0f;
        if (Time.Now - lastBleedPlayTime >= Ratio * bleedingDelay && !bleedingSound.IsPlaying)
        {
            bleedingSound.Play();
            lastBleedPlayTime = Time.Now;
        }
    }

    public sealed class BleedingData
    {
        public DamageInfo.DamageType type;
        public Curve bleedingChanceOverDamage = Curve.Linear(0f, 0f, 100f, 1f);
        public Curve bleedingAmountOverDamage = Curve.Linear(0f, 0f, 100f, 80f);
    }

    public sealed class State : SeverityBand;
}
