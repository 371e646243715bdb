using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One blow: how much health it takes, who deals it and how. Negative damage heals.</summary>
public readonly struct DamageInfo
{
    public readonly float Damage;

    /// <summary>What dealt this damage.</summary>
    public readonly Transform? Source;

    /// <summary>Who caused it, such as the thrower of a grenade.</summary>
    public readonly Transform? OriginalSource;
    public readonly DamageType Type;

    public DamageInfo(float damage, Transform? source, DamageType type)
        : this(damage, source, source, type)
    {
    }

    public DamageInfo(float damage, Transform? source, Transform? originalSource, DamageType type)
    {
        Damage = damage;
        Source = source;
        OriginalSource = originalSource;
        Type = type;
    }

    /// <summary>Item effects name these kinds in their texts.</summary>
    public enum DamageType
    {
        Unknown = 0,
        KillZone = 1,
        Fall = 2,
        Impact = 3,
        Bullet = 4,
        Explosion = 5,
        Physical = 6,
        Radiation = 7,
        Chemical = 8,
        Heat = 9,
        Psycho = 10,
        Hungry = 11,
        Thirsty = 12,
        Bleeding = 13,
    }

    public override string ToString()
    {
        string source = Source == null ? "" : Source.ToString();
        return string.Create(CultureInfo.InvariantCulture, $"{Type} {Damage:F2} from {source}");
    }
}
