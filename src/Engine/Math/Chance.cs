using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The random choices that decide what happens. With a seed the same game runs the same way again, so whatever is only seen
/// or heard takes <see cref="Effects"/> instead. Each thread has numbers of its own.
/// </summary>
public static class Chance
{
    [ThreadStatic] private static Dice? s_dice;
    [ThreadStatic] private static Dice? s_effects;

    /// <summary>For particles, sounds, blinks: how many there are never changes what happens.</summary>
    public static Dice Effects => s_effects ??= new Dice();

    /// <inheritdoc cref="Dice.Share"/>
    public static float Share => Choices.Share;

    /// <inheritdoc cref="Dice.Rotation"/>
    public static Quaternion Rotation => Choices.Rotation;

    /// <inheritdoc cref="Dice.InCircle"/>
    public static Vector2 InCircle => Choices.InCircle;

    /// <inheritdoc cref="Dice.InSphere"/>
    public static Vector3 InSphere => Choices.InSphere;

    private static Dice Choices => s_dice ??= new Dice();

    /// <summary>Begins rows that are the same in every run, also that of the effects: without a window all is the same then.</summary>
    public static void Seed(int seed)
    {
        Choices.Seed(seed);
        Effects.Seed(seed);
    }

    /// <inheritdoc cref="Dice.Between(float, float)"/>
    public static float Between(float from, float to) => Choices.Between(from, to);

    /// <inheritdoc cref="Dice.Between(int, int)"/>
    public static int Between(int from, int to) => Choices.Between(from, to);

    /// <inheritdoc cref="Dice.Below"/>
    public static int Below(int count) => Choices.Below(count);
}
