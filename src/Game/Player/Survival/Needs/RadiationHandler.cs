using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The dose that the player has taken, what it does to him, and the crackle of the fields that he stands in.</summary>
public sealed class RadiationHandler : SurvivalHandler, IAilment
{
    /// <summary>Seconds between two blows.</summary>
    private const float DamageDelay = 2f;

    /// <summary>Less waits for the next blow.</summary>
    private const float LeastDamage = 0.1f;

    /// <summary>A rest of a dose that is no longer worth a treatment.</summary>
    private const float Trace = 0.5f;

    /// <summary>The clicks of the counter, played in random order.</summary>
    [Authored] private AudioClip[] radiationSound = [];
    [Authored] private float maxDose = 100f;
    [Authored] private float minDoseToShowUp = 20f;

    /// <summary>Damage a second over the share of <see cref="maxDose"/>.</summary>
    [Authored] private Curve damageOverDose = Curve.Linear(0f, 0f, 100f, 3f);
    [Authored] private ColorGradient colorOverDose = new((0f, Color.White));

    private AudioSource? m_source;
    private float accumulatedDamage;
    private int radiationTriggerCount;

    public float Harm => System.MathF.Max(0f, damageOverDose.Evaluate(Ratio));

    /// <summary>Whether the player may sleep with this dose.</summary>
    public bool IsSafeDose => Harm == 0f;

    protected override string StateKey => "radiation";

    protected override float Maximum => maxDose;

    public void Irradiate(float value)
    {
        if (!Player.Instance!.FPPlayer.Dead.Active)
        {
            Level += DifficultyScaller * value;
        }
    }

    public void Deradiate(float amount)
    {
        if (Level != 0f)
        {
            float rest = Level - amount;
            Level = rest <= Trace ? 0f : rest;
        }
    }

    public void OnEnterRadiationField() => radiationTriggerCount++;

    public void OnExitRadiationField()
    {
        if (radiationTriggerCount > 0)
        {
            radiationTriggerCount--;
        }
    }

    public void OnGetAntiradin(BaseItem item)
    {
        if (Level != 0f && item is AntiradinItem medicine)
        {
            float rest = Level - medicine.AntiRadiation;
            Level = rest < Trace ? 0f : rest;
        }
    }

    /// <summary>Takes away the whole dose. Events of levels call it.</summary>
    public void Resume() => Level = 0f;

    protected override void RefreshIcon()
    {
        Icon.IsShown = Level >= minDoseToShowUp;
        Icon.Tint = colorOverDose.Evaluate(Ratio);
    }

    protected override void OnCreated() => m_source = Entity.Get<AudioSource>();

    protected override void OnEnabled()
    {
        EventManager.Instance.OnUseItem += OnGetAntiradin;
        EventManager.Instance.OnBeforeSceneChanged += LeaveFields;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnUseItem -= OnGetAntiradin;
        EventManager.Instance.OnBeforeSceneChanged -= LeaveFields;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(DealDamage());
        StartRoutine(Crackle());
    }

    protected override void OnFrame()
    {
        accumulatedDamage += Harm * Time.Frame;
    }

    /// <summary>The fields go with their level. Those of the next one count themselves before the dose is restored.</summary>
    private void LeaveFields(Transfer target) => radiationTriggerCount = 0;

    private IEnumerator<Wait> DealDamage()
    {
        while (true)
        {
            if (accumulatedDamage > LeastDamage)
            {
                DamageHandler.Damage(new DamageInfo(accumulatedDamage, null, DamageInfo.DamageType.Radiation));
                accumulatedDamage = 0f;
            }

            yield return Wait.Seconds(DamageDelay);
        }
    }

    private IEnumerator<Wait> Crackle()
    {
        while (true)
        {
            bool isHeard = radiationTriggerCount > 0 && !SceneLoadManager.SplashScreenIsVisible;
            if (!isHeard || radiationSound.Length == 0 || m_source == null)
            {
                yield return Wait.NextFrame;
                continue;
            }

            AudioClip clip = radiationSound[Chance.Effects.Below(radiationSound.Length)];
            m_source.PlayOnce(clip);
            yield return Wait.Seconds(clip.Length);
        }
    }
}
