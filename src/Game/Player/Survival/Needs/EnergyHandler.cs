using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The player's breath, 0 to 100. Running takes it, the more the heavier his load, and everything else gives it back. Out of
/// breath he stops.
/// </summary>
public sealed class EnergyHandler
{
    public const float Full = 100f;
    private const float Exhausted = 0.1f;

    /// <summary>A second of running costs this much for each kilogram.</summary>
    private const float CostOfWeight = 0.1f;

    [Authored] private float energy = Full;
    [Authored] private float reduceEnergySpeed = 1f;

    /// <summary>What comes back in a second.</summary>
    [Authored] private float growthEnergySpeed = 1f;

    private Player m_player = null!;
    private AudioSource? audioSource;

    public static float GrowthScaler => StatStateHolder.Instance.IfExists()?.StaminaGrowthScale ?? 1f;

    public static float ReduceScaler => StatStateHolder.Instance.IfExists()?.StaminaReduceScale ?? 1f;

    public float Energy
    {
        get => energy;
        set => ChangeEnergy(value);
    }

    public float GrowthSpeed
    {
        get => growthEnergySpeed;
        set
        {
            if (value < 0f)
            {
                Log.Error("Can't set negative energy growth speed", m_player);
                return;
            }

            growthEnergySpeed = value;
        }
    }

    public float ReduceEnergySpeed
    {
        get => reduceEnergySpeed;
        set => reduceEnergySpeed = value;
    }

    /// <summary>Medicine may make running dearer or cheaper.</summary>
    public float ConsumingRatio { get; set; } = 1f;

    public void Init(Player player) => m_player = player;

    public void ChangeEnergy(float value)
    {
        energy = Math.Clamp(value, 0f, Full);
        m_player.SendEnergy(energy);
    }

    /// <summary>Told with the next frame's change.</summary>
    public void UseEnergy(float amount) => energy -= amount;

    /// <summary>Every frame, with how fast he moves over the ground.</summary>
    public void ReduceEnergy(float speed)
    {
        TimeCounter? clock = TimeCounter.Instance;
        float seconds = clock.IfExists()?.RealTimeDeltaTime ?? 0f;
        float change = 0f;
        if (speed > 0f && m_player.FPPlayer.Run.Active)
        {
            float weight = MathF.Max(Bag.Instance.IfExists()?.Weight ?? 0f, 1f);
            change = -reduceEnergySpeed * CostOfWeight * weight * seconds * ConsumingRatio * ReduceScaler;
        }
        else if (energy < Full)
        {
            change = growthEnergySpeed * seconds * GrowthScaler;
        }

        ChangeEnergy(energy + change);
        if (energy < Exhausted && m_player.FPPlayer.Run.Active)
        {
            m_player.FPPlayer.Run.Stop();
            Pant();
        }
    }

    /// <summary>A new life begins.</summary>
    public void ResetEnergy()
    {
        growthEnergySpeed = 1f;
        ChangeEnergy(Full);
    }

    private void Pant()
    {
        if (audioSource != null && audioSource.IsPlaying)
        {
            audioSource.Stop();
        }

        if (AudioManager.Instance != null && !AudioManager.Instance.isPlaying(AudioManager.SoundName.pant))
        {
            AudioManager.Instance.PlaySound(m_player.Transform, AudioManager.SoundName.pant, out audioSource);
        }
    }
}
