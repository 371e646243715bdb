namespace Emberwold.Bench;

/// <summary>How somebody plays. All that is guessed of players stands here; what the game does to them comes from its content.</summary>
/// <param name="Aim">How far his hand strays for each metre.</param>
/// <param name="Cover">How often he is behind something when shots fall.</param>
/// <param name="Surprise">How often he sees too late what comes.</param>
/// <param name="Boldness">How often he looks for a fight that he could go round, and walks about by night.</param>
/// <param name="HealsAt">The health below which he bandages himself before he goes on.</param>
/// <param name="Embers">The share of his time for them. What embers, errands and hunting leave, he searches the place.</param>
internal sealed record Temper(
    string Name, double Aim, double Cover, double Surprise, double Boldness, double HealsAt, double Embers, double Errands,
    double Hunts)
{
    public static Temper[] All { get; } =
    [
        new("careful", 0.024, 0.95, 0.12, 0.4, 65, 0.2, 0.25, 0.1)
        {
            Wishes = ["HuntingRifle", "FieldVest", "SteelHelmet", "Carbine"],
            Skills = [StatStateHolder.Accuracy, StatStateHolder.WeaponUsage, StatStateHolder.Stamina],
        },
        new("shooter", 0.019, 0.75, 0.25, 1, 50, 0.1, 0.15, 0.5)
        {
            Wishes = ["Carbine", "FieldVest", "SteelHelmet", "AssaultRifle"],
            Skills = [StatStateHolder.WeaponUsage, StatStateHolder.Accuracy, StatStateHolder.ReloadingSpeed],
        },
        new("hoarder", 0.028, 0.8, 0.25, 0.6, 65, 0.22, 0.08, 0.1)
        {
            Wishes = ["HeavyPistol", "HazardSuit", "FieldVest", "Carbine"], TakesAll = true,
            Skills = [StatStateHolder.Stamina, StatStateHolder.Charisma, StatStateHolder.WeaponUsage],
        },
        new("talker", 0.032, 0.9, 0.25, 0.15, 65, 0.1, 0.65, 0.03)
        {
            Wishes = ["HeavyPistol", "GasMask", "FieldVest", "RepeatingShotgun"], Talks = true,
            Skills = [StatStateHolder.Charisma, StatStateHolder.Stamina, StatStateHolder.Accuracy],
        },
    ];

    /// <summary>What he buys as soon as he is rich enough, and what he learns, in this order.</summary>
    public required string[] Wishes { get; init; }

    public required string[] Skills { get; init; }

    /// <summary>He carries everything off.</summary>
    public bool TakesAll { get; init; }

    /// <summary>He is paid for not fighting, or pays for it.</summary>
    public bool Talks { get; init; }
}
