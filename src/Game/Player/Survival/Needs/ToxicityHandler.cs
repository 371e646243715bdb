using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Poison in the player's body. It doesn't fade by itself, and what it does to him is wired in its bands.</summary>
public sealed class ToxicityHandler : SurvivalHandler, IAilment
{
    [Authored] private float maxToxicityLevel = 100f;
    [Authored] private List<State> states = new();

    private State? current;

    public float ToxicityLevel
    {
        get => Level;
        set => Level = value;
    }

    public float ToxicityRatio => Ratio;

    /// <summary>Whether the player may sleep with this poison.</summary>
    public bool IsSafe => current is null || current.isSafeState;

    /// <summary>As the band of the last frame had it.</summary>
    public float Harm { get; private set; }

    protected override string StateKey => "toxicity";

    protected override float Maximum => maxToxicityLevel;

    public void AddToxicity(float amount)
    {
        if (IsAmount(amount, "Can't add negative toxicity level"))
        {
            Level += DifficultyScaller * amount;
        }
    }

    public void Detoxicate(float amount)
    {
        if (IsAmount(amount, "Can't remove negative amount for toxicity"))
        {
            Level -= amount;
        }
    }

    /// <summary>For the events of the bands, which are raised every frame: damage a second.</summary>
    public void ApplyToxicDamage(float amount)
    {
        Harm += amount;
        DamageHandler.Damage(new DamageInfo(amount * Time.Frame, null, DamageInfo.DamageType.Chemical));
    }

    protected override void RefreshIcon()
    {
        current = SeverityBand.Find(states, Ratio);
        Icon.Tint = current?.color ?? Color.White;
        Icon.IsShown = current is not null;
    }

    protected override void OnFrame()
    {
        Harm = 0f;
        current?.onUpdateState.Raise();
    }

    public sealed class State : SeverityBand
    {
        /// <summary>Whether the player may sleep at this stage.</summary>
        public bool isSafeState;

        /// <summary>Raised every frame.</summary>
        public GameEvent onUpdateState = new();
    }
}
