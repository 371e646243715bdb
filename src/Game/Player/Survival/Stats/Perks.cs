using Emberwold.Engine;

namespace Emberwold;

/// <summary>What each level of a skill is good for: curves over the level.</summary>
public sealed class Perks
{
    public ReloadingSpeedPerk reloadingSpeed = new();
    public CharismaPerk charisma = new();
    public WeaponerPerk weaponer = new();
    public StaminaSkill stamina = new();
    public AccuracyPerk accuracy = new();

    public sealed class ReloadingSpeedPerk
    {
        [Authored] private Curve curve = Curve.Constant(1f);

        /// <summary>The pace of the clips that reload.</summary>
        public float this[int level] => curve.Evaluate(level);
    }

    public sealed class CharismaPerk
    {
        [Authored] private Curve pricesChange = Curve.Constant(1f);

        /// <summary>Times a trader's markup.</summary>
        public float this[int level] => pricesChange.Evaluate(level);
    }

    public sealed class WeaponerPerk
    {
        [Authored] private Curve damageCurve = Curve.Constant(1f);

        /// <summary>Times a shot's damage.</summary>
        public float this[int level] => damageCurve.Evaluate(level);
    }

    public sealed class AccuracyPerk
    {
        [Authored] private Curve accuracy = Curve.Constant(1f);

        /// <summary>Times a shot's spread.</summary>
        public float this[int level] => accuracy.Evaluate(level);
    }

    public sealed class StaminaSkill
    {
        [Authored] private Curve staminaScale = Curve.Constant(1f);
        [Authored] private Curve staminaGrowthScale = Curve.Constant(1f);

        /// <summary>Times the breath that running takes.</summary>
        public float GetStaminaReduceScale(int level) => staminaScale.Evaluate(level);

        /// <summary>Times the breath that comes back.</summary>
        public float GetStaminaGrowthScale(int level) => staminaGrowthScale.Evaluate(level);
    }
}
