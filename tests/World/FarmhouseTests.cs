/*
 * Walks a character body through the farmhouse in small steps, one frame each, to show that no
 * doorway, stair or edge of a floor holds it up. EnterHouse copies the house, takes the door
 * leaves out of the way and puts the body in its place. The tests then push it, with a steady pull
 * downwards, and check where it ends.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class FarmhouseTests : System.IDisposable
{
    /// <summary>Feet on the way through the house: porch, stairs, bedroom, down again, cellar. The porch looks along z.</summary>
    private static readonly Vector3[] s_way =
    [
        new(0f, 0.45f, 2.5f), new(1.8f, 0.45f, 1f), new(1.8f, 0.45f, -1.45f), new(-2.4f, 3.3f, -1.45f), new(-2.4f, 3.3f, 0.5f),
        new(0.9f, 3.3f, 1.6f), new(2.9f, 3.3f, 1.6f), new(0.9f, 3.3f, 1.6f), new(-2.4f, 3.3f, 0.5f), new(-2.4f, 3.3f, -1.45f),
        new(1.8f, 0.45f, -1.45f), new(1.8f, 0.45f, 0f), new(-2.4f, 0.45f, 0f), new(-2.4f, 0.45f, -1.45f),
        new(1.2f, -2.05f, -1.45f), new(1.2f, -2.05f, 1f),

        // Up again along the open side, where the head meets the edge of the hatch.
        new(1.2f, -2.05f, -1.3f), new(-2.4f, 0.45f, -1.3f),
    ];

    private readonly ShippedContent _content = new();

    public void Dispose() => _content.Dispose();

    /// <summary>Along the wall, and along the open side, where the edge of the floor above is in the way of heads.</summary>
    [Theory]
    [InlineData(-1.95f)]
    [InlineData(-1.15f)]
    [InlineData(-1.05f)]
    public void Nobody_gets_stuck_on_the_cellar_stairs(float side)
    {
        using var test = new TestWorld();
        CharacterBody body = EnterHouse(test, new Vector3(1.2f, -2f, side));
        // 150 steps of 0.06 would cover 9 units, while the stairs take less than 4, so only a body
        // that is held up runs out of steps.
        for (int i = 0; i < 150; i++)
        {
            body.Move(new Vector3(-0.06f, -0.1f, 0f));
            test.Run();
        }

        Assert.True(body.Transform.Position.Y > 0.4f, $"It stands at {body.Transform.Position}.");
    }

    [Fact]
    public void A_person_gets_through_its_doors_and_up_and_down_its_stairs()
    {
        using var test = new TestWorld();
        CharacterBody body = EnterHouse(test, new Vector3(0f, 0.5f, 5f));
        foreach (Vector3 place in s_way)
        {
            // Closeness is measured on the ground alone, so the loop also ends when the body is at
            // the right spot on the wrong floor; the check after it includes the height.
            for (int i = 0; i < 150 && Away(body, place).Length() > 0.05f; i++)
            {
                Vector3 step = Away(body, place);
                // No step is longer than 0.08: with 1 unit to go it is cut to 0.08, with 0.06 to
                // go it stays whole. The lower bound also keeps the divisor from being 0.
                step *= 0.08f / System.MathF.Max(step.Length(), 0.08f);
                body.Move(step - new Vector3(0f, 0.1f, 0f));
                test.Run();
            }

            Assert.True(Vector3.Distance(body.Transform.Position, place) < 0.15f,
                $"On the way to {place} it got to {body.Transform.Position}.");
        }
    }

    private static CharacterBody EnterHouse(TestWorld test, Vector3 place)
    {
        Entity house = Assets.Load<Entity>("Props/Farmhouse")!.Copy();
        foreach (string door in (string[])["FrontDoor", "BedroomDoor", "CellarDoor"])
        {
            // With its leaves inactive the house has open doorways, so the tests measure the
            // passages and not the doors.
            house.FindInChildren(door)!.FindInChildren("Leaf")!.SetActive(false);
        }

        CharacterBody body = new Entity("Person").Add<CharacterBody>();
        body.Transform.Position = place;
        test.Run();
        return body;
    }

    private static Vector3 Away(CharacterBody body, Vector3 place) => (place - body.Transform.Position) with { Y = 0f };
}
