using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The real people on their real clips.</summary>
public sealed class PeopleTests : IDisposable
{
    private readonly TestWorld _test = new();

    public PeopleTests()
    {
        Assets.Open(ContentFolders.Find());
    }

    /// <summary>A foot on the ground moves with the ground, whatever clips are blended for the wish.</summary>
    [Theory]
    [InlineData(1.5f, 0f)]
    [InlineData(2.2f, 0f)]
    [InlineData(3f, 60f)]
    [InlineData(4.5f, 20f)]
    [InlineData(2f, 180f)]
    public void Planted_feet_do_not_slide(float speed, float degrees)
    {
        Animator person = Assets.Load<Entity>("People/Hunter")!.Copy().Get<Animator>()!;
        person.AppliesRootMotion = true;
        person.SetFloat("Forward", speed * MathF.Cos(degrees * Angles.ToRadians));
        person.SetFloat("Horizontal", speed * MathF.Sin(degrees * Angles.ToRadians));
        _test.Run(20);
        Vector3 start = person.Transform.Position;
        float worst = 0f;
        foreach (string side in new[] { "L", "R" })
        {
            Transform toes = person.FindBone("toes" + side)!;
            Vector3 planted = default;
            bool isDown = false;
            for (int frame = 0; frame < 150; frame++)
            {
                _test.Run(1, 0.01f);
                bool wasDown = isDown;
                isDown = toes.Position.Y < 0.034f;
                planted = isDown && !wasDown ? toes.Position : planted;
                worst = isDown ? MathF.Max(worst, Vector3.Distance(planted with { Y = 0f }, toes.Position with { Y = 0f })) : worst;
            }
        }

        Assert.InRange(worst, 0f, 0.07f);
        Assert.InRange(Vector3.Distance(start, person.Transform.Position) / 3f, speed * 0.95f, speed * 1.05f);
    }

    public void Dispose()
    {
        _test.Dispose();
        Assets.Forget();
    }
}
