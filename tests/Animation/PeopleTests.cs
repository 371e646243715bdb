using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The real people and the wolf on their real clips.</summary>
public sealed class PeopleTests : IDisposable
{
    private readonly TestWorld _test = new();

    public PeopleTests()
    {
        Assets.Open(ContentFolders.Find());
    }

    /// <summary>A foot on the ground moves with the ground, whatever clips are blended for the wish.</summary>
    [Theory]
    [InlineData(0.7f, 0f)]
    [InlineData(1.5f, 0f)]
    [InlineData(2.2f, 0f)]
    [InlineData(3f, 60f)]
    [InlineData(4.5f, 20f)]
    [InlineData(6f, 0f)]
    [InlineData(2f, 180f)]
    public void Planted_feet_do_not_slide(float speed, float degrees)
    {
        Animator person = Assets.Load<Entity>("People/Hunter")!.Copy().Get<Animator>()!;
        person.AppliesRootMotion = true;
        person.SetFloat("Forward", speed * MathF.Cos(degrees * Angles.ToRadians));
        person.SetFloat("Horizontal", speed * MathF.Sin(degrees * Angles.ToRadians));
        _test.Run(20);
        Vector3 start = person.Transform.Position;
        float worst = MathF.Max(MeasureDrift(person, "toesL", default, 0.034f), MeasureDrift(person, "toesR", default, 0.034f));
        Assert.InRange(worst, 0f, 0.07f);
        Assert.InRange(Vector3.Distance(start, person.Transform.Position) / 3f, speed * 0.95f, speed * 1.05f);
    }

    /// <summary>Between its gaits, too. Paws roll, which moves their tips a little.</summary>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(2.2f)]
    [InlineData(5f)]
    public void Paws_do_not_slide(float speed)
    {
        Animator wolf = Assets.Load<Entity>("Beasts/Wolf")!.Copy().Get<Animator>()!;
        wolf.AppliesRootMotion = true;
        wolf.SetFloat("Speed", speed);
        _test.Run(20);
        Assert.InRange(MeasureDrift(wolf, "wristL", new Vector3(0f, -0.15f, 0.03f), 0.02f), 0.001f, 0.16f);
        Assert.InRange(MeasureDrift(wolf, "hockR", new Vector3(0f, -0.23f, 0.065f), 0.02f), 0.001f, 0.16f);
    }

    public void Dispose()
    {
        _test.Dispose();
        Assets.Forget();
    }

    /// <summary>How far a foot goes over the ground, at most, while it is down. It watches for 1.5 s.</summary>
    private float MeasureDrift(Animator body, string bone, Vector3 tip, float height)
    {
        Transform foot = body.FindBone(bone)!;
        Vector3 planted = default;
        bool isDown = false;
        float worst = 0f;
        for (int frame = 0; frame < 150; frame++)
        {
            _test.Run(1, 0.01f);
            Vector3 place = foot.Position + Vector3.Transform(tip, foot.Rotation);
            bool wasDown = isDown;
            isDown = place.Y < height;
            planted = isDown && !wasDown ? place : planted;
            worst = isDown ? MathF.Max(worst, Vector3.Distance(planted with { Y = 0f }, place with { Y = 0f })) : worst;
        }

        return worst;
    }
}
