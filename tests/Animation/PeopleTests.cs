using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The real people and the wolf on their real clips.</summary>
public sealed class PeopleTests : IDisposable
{
    private readonly ShippedWorld _test = new();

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
        Animator person = Assets.Load<Entity>("People/Marek")!.Copy().Get<Animator>()!;
        person.AppliesRootMotion = true;
        person.SetFloat("Forward", speed * MathF.Cos(degrees * Angles.ToRadians));
        person.SetFloat("Horizontal", speed * MathF.Sin(degrees * Angles.ToRadians));
        _test.Run(20);
        Vector3 start = person.Transform.Position;
        float worst = MathF.Max(MeasureDrift(person, "toesL", default, 0.034f), MeasureDrift(person, "toesR", default, 0.034f));
        Assert.InRange(worst, 0f, 0.07f);
        Assert.InRange(Vector3.Distance(start, person.Transform.Position) / 3f, speed * 0.95f, speed * 1.05f);
    }

    /// <summary>Between its gaits, too.</summary>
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
        Assert.InRange(MeasureDrift(wolf, "pawL", default, 0.045f), 0f, 0.03f);
        Assert.InRange(MeasureDrift(wolf, "toesR", default, 0.045f), 0f, 0.03f);
    }

    /// <summary>
    /// Up and down a slope and over a stair, in a curve and turning on the spot: a foot that is down lies on the ground and stays
    /// there. Quick steps take a moment.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0f, 0f)]
    [InlineData(1.5f, 20f, 0f)]
    [InlineData(1.5f, -20f, 0f)]
    [InlineData(1.5f, 12f, 40f)]
    [InlineData(0f, 0f, 100f)]
    public void Held_feet_stay_where_they_are_on_the_ground_as_it_is(float speed, float slope, float turn)
    {
        var ground = new Entity("Ground");
        ground.Add<BoxCollider>().Size = new Vector3(40f, 1f, 40f);
        ground.Transform.EulerAngles = new Vector3(-slope, 0f, 0f);
        ground.Transform.Position = ground.Transform.Up * -0.5f;
        Animator person = Assets.Load<Entity>("People/Marek")!.Copy().Get<Animator>()!;
        person.SetFloat("Forward", speed);
        float Height(Vector3 at) => at.Z * MathF.Tan(slope * Angles.ToRadians);
        var formers = new Vector3[2];
        int still = 0;
        for (int frame = 0; frame < 300; frame++)
        {
            Vector3 place = person.Transform.Position + (person.Transform.Forward * (speed * 0.01f));
            person.Transform.Position = place with { Y = Height(place) };
            person.Transform.EulerAngles += new Vector3(0f, turn * 0.01f, 0f);
            _test.Run(1, 0.01f);
            for (int foot = 0; foot < 2; foot++)
            {
                Vector3 toes = person.FindBone(foot == 0 ? "toesL" : "toesR")!.Position;
                bool isStill = Vector3.Distance(toes, formers[foot]) < 0.0005f;
                formers[foot] = toes;
                if (frame > 50 && isStill)
                {
                    still++;
                    Assert.InRange(toes.Y - Height(toes), 0.01f, 0.05f);
                }
            }
        }

        // Each foot stands for a good part of a step.
        Assert.InRange(still, 100, 500);
    }

    public void Dispose() => _test.Dispose();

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
