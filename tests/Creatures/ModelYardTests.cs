/*
 * Holds keys down in the model yard and compares how far the creature walks and turns with the
 * expected values, allowing some slack for getting up to speed.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class ModelYardTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>Keys that are held for a second, metres that it goes by them, and by how many degrees it turns.</summary>
    [Theory]
    [InlineData(new[] { Key.Up }, 1, 1.2f, 0f)]
    [InlineData(new[] { Key.Digit2, Key.Up }, 2, 3f, 0f)]
    [InlineData(new[] { Key.Right }, 0, 0f, 100f)]
    public void The_creature_goes_as_the_keys_say(Key[] keys, int moving, float way, float turn)
    {
        _test.World.Scenes.Load("ModelYard");
        _test.Run(10);
        Transform creature = Objects.FindFirst<Ape_beast_ctrl>()!.Transform;
        // The assignment yields the vector itself, so start doesn't change when the creature
        // moves.
        Vector3 start = creature.Position = new Vector3(20f, 0.05f, 0f);
        float from = creature.EulerAngles.Y;
        _test.Run(5);
        Array.ForEach(keys, key => _test.World.Input.Press(key, down: true));
        _test.Run(50);
        Assert.Equal(moving, creature.Entity.Get<Animator>()!.GetInt("moving"));
        // For 1.2 m this accepts 0.9 to 1.36 m, and for 0 m a drift of up to 0.1 m.
        Assert.InRange(Vector3.Distance(creature.Position, start), way * 0.75f, (way * 1.05f) + 0.1f);
        Assert.InRange(MathF.Abs(Angles.Difference(from, creature.EulerAngles.Y)), turn * 0.75f, turn + 1f);
    }

    public void Dispose() => _test.Dispose();
}
