using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class FPPlayerDamageHandler
{
    private Routine? sleepHealCoroutine;

    /// <summary>A sleeping player takes no harm: he would never know of what he died.</summary>
    private void FallAsleep()
    {
        canBeDamaged = false;
        sleepHealCoroutine ??= StartRoutine(HealAsleep());
    }

    private void WakeUp()
    {
        canBeDamaged = true;
        StopRoutine(sleepHealCoroutine);
        sleepHealCoroutine = null;
    }

    /// <summary>Heals by the game's clock, which runs fast meanwhile, so that an hour heals the same at any frame rate.</summary>
    private IEnumerator<Wait> HealAsleep()
    {
        while (true)
        {
            Heal(sleepHealingAmount * (TimeCounter.Instance.IfExists()?.RealTimeDeltaTime ?? Time.Frame));
            yield return Wait.NextFrame;
        }
    }

    private void OnCheat(string[] parts, Action<string> reply)
    {
        if (Cheats.TryRead(parts, Cheats.DamageCheat, out float scale))
        {
            damageScaler = scale;
            reply(string.Create(CultureInfo.InvariantCulture, $"New health multiplier is {scale}"));
        }
        else if (Cheats.TryRead(parts, Cheats.HealthCheat, out float amount))
        {
            Heal(amount);
            reply(string.Create(CultureInfo.InvariantCulture, $"Healed {amount} amount"));
        }
    }
}
