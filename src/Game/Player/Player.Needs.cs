using System;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <content>His body: what hurts him, what he needs, and what he has taken.</content>
public partial class Player
{
    /// <summary>What an energizer adds to the breath that comes back in a second.</summary>
    private const float EnergyKitGrowth = 4f;

    [Authored] private EnergyHandler energyHandler = new();
    [Authored] private FlashLight? flashLight;

    private readonly WeightHandler weightHandler = new();
    private FPPlayerDamageHandler? fpPlayerDamageHandler;
    private TargetScript? targetScript;
    private HungryHandler? hungryHandler;
    private RadiationHandler? radiationHandler;
    private ToxicityHandler? toxicityHandler;
    private BleedingHandler? bleedingHandler;
    private ScriptExecutor? executor;

    /// <summary>Raised with his breath, 0 to 100.</summary>
    public event Action<float>? OnUpdateEnergy;

    /// <summary>Raised when he carries too much, and when he no longer does.</summary>
    public event WeightHandler.ChangeState? OnChangeState;

    public FPPlayerDamageHandler DamageHandler => Find(ref fpPlayerDamageHandler);

    /// <summary>How fighters see the player; none before he is in a level.</summary>
    public TargetScript? TargetScript => targetScript == null ? targetScript = Entity.Get<TargetScript>() : targetScript;

    public EnergyHandler EnergyHandler => energyHandler;

    public WeightHandler WeightHandler => weightHandler;

    public HungryHandler HungryHandler => Find(ref hungryHandler);

    public RadiationHandler RadiationHandler => Find(ref radiationHandler);

    public ToxicityHandler ToxicityHandler => Find(ref toxicityHandler);

    public BleedingHandler BleedingHandler => Find(ref bleedingHandler);

    public ScriptExecutor Executor => Find(ref executor);

    /// <summary>Lets him be hurt again after an event has switched that off. For makers of levels: see TestYard.</summary>
    public void EnableDamage() => DamageHandler.ComponentEnabled = true;

    public void FlashlightSwitch()
    {
        if (flashLight != null && !FPPlayer.Dead.Active)
        {
            bool isOn = flashLight.State is FlashLight.STATE.On or FlashLight.STATE.Blink;
            flashLight.SetState(isOn ? FlashLight.STATE.Off : FlashLight.STATE.On);
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.flashLightSwitch);
        }
    }

    /// <summary>Whether he can fall asleep: not while he bleeds, starves or is ill.</summary>
    public bool CanSleepDueToStatus()
    {
        return RadiationHandler.IsSafeDose && HungryHandler.IsSafe && ToxicityHandler.IsSafe && BleedingHandler.IsSafe;
    }

    internal void SendEnergy(float energy) => OnUpdateEnergy?.Invoke(energy);

    internal void SendWeightState(WeightHandler.STATE state) => OnChangeState?.Invoke(state);

    protected override void OnFrame()
    {
        float speed = (FPController.Velocity with { Y = 0f }).Length();
        weaponHolder.IfExists()?.Move(speed);
        energyHandler.ReduceEnergy(speed);
    }

    private T Find<T>(ref T? part)
        where T : Component
    {
        return part == null ? part = Entity.GetInChildren<T>(includeInactive: true)! : part;
    }

    /// <summary>Uses a medicine, a meal or a drink. Hunger, thirst and dose hear of it by themselves.</summary>
    private void UseItem(BaseItem item)
    {
        switch (item)
        {
            case DrugItem { ScriptName: { } script }:
                Executor.ExecuteScript(script);
                break;
            case EnergyItem energizer when energyHandler.Energy < EnergyHandler.Full:
                energyHandler.GrowthSpeed += EnergyKitGrowth;
                CallLater(nameof(DisableEnergyKit), energizer.Energy);
                break;
            case BatteryItem:
                flashLight.IfExists()?.Recharge(Config.flashlightTime);
                break;
        }

        // Each kind has a sound that is called like it. What still sounds doesn't begin a second time beside itself.
        string kind = item.GetType().Name;
        AudioClip? own = GetSounds(item).IfExists()?.UseItem;
        AudioClip? sound = own == null ? AudioManager.Instance.IfExists()?.GetClip(kind) : own;
        if (sound == null || AudioManager.Instance.IfExists()?.isPlaying(sound) != true)
        {
            PlaySound(own, kind);
        }
    }

    private void DisableEnergyKit() => energyHandler.GrowthSpeed -= EnergyKitGrowth;
}
