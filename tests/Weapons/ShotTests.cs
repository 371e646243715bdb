using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Shots along z through a wall at 10 m to a target at 20 m, and past it to one at the side. The walls' materials halve what
/// passes them and leave a third to what flies off, without any chance.
/// </summary>
public sealed class ShotTests : IDisposable
{
    private const string Material = """
        additionalDepth: 0.5, ricochetChange: 1, penetrationAngleVariation: 0, ricochetAngleVariation: 0,
        penetraionMinDistanceScaler: 0.5, penetrationMaxDistanceScaler: 0.5, penetrationMinPowerScaler: 0.5,
        penetrationMaxPowerScaler: 0.5, penetrationMinDamageScaler: 0.5, penetrationMaxDamageScaler: 0.5,
        ricochetMinDistanceScaler: 0.5, ricochetMaxDistanceScaler: 0.5, ricochetMinDamageScaler: 0.3, ricochetMaxDamageScaler: 0.3
        """;

    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public ShotTests()
    {
        Layers.Clear();
        ShotRecorder.Notes.Clear();
    }

    /// <summary>Of each shot: the wall's turn, the power it needs, the shot's power and count of hits to go on from.</summary>
    public static TheoryData<string, float, float, float, int, string> Shots => new()
    {
        {
            "through boards, with what falloff and wood have left", 0f, 10f, 20f, 1,
            "0 to 9.8; Wall breaks 90.2; hurts 90.2; 10.4 to 19.8; Target breaks 40.6; hurts 40.6"
        },
        { "a shot that goes on from nothing", 0f, 10f, 20f, 0, "0 to 9.8; Wall breaks 90.2; hurts 90.2" },
        { "too weak by then, though it was strong enough", 0f, 10f, 10.5f, 1, "0 to 9.8; Wall breaks 90.2; hurts 90.2" },
        {
            "off steel that stands slanting", 45f, 1000f, 20f, 3,
            "0 to 9.72; Wall breaks 90.28; hurts 90.28; 9.79 to 9.79; Side breaks 24.08; hurts 24.08"
        },
        { "head-on nothing flies off", 0f, 1000f, 20f, 3, "0 to 9.8; Wall breaks 90.2; hurts 90.2" },
    };

    [Theory]
    [MemberData(nameof(Shots), DisableDiscoveryEnumeration = true)]
    public void A_shot_passes_what_it_can(string shot, float turn, float needed, float power, int count, string expected)
    {
        Place("Wall", new Vector3(0f, 0f, 10f), turn, $"{{ $type: \"BallisticObject\", {Material}, minPenetrationPower: {needed} }}");
        Place("Target", new Vector3(0f, 0f, 20f), 0f);
        Place("Side", new Vector3(-10f, 0f, 10f), 90f);
        Shoot(MakeBullet(count, power));

        Assert.Equal((shot, expected), (shot, string.Join("; ", ShotRecorder.Notes)));
    }

    [Fact]
    public void A_miss_is_told_and_a_body_is_pushed_into_the_surface()
    {
        Entity box = Place("Box", new Vector3(0f, 0f, 10f), 30f, """{ $type: "RigidBody", useGravity: false, drag: 0, mass: 2 }""");
        Shoot(MakeBullet(0, 0f));
        Vector3 pushed = box.Get<RigidBody>()!.Velocity;
        box.SetActive(false);
        ShotRecorder.Notes.Clear();
        Shoot(MakeBullet(3, 100f));

        Vector3 into = Vector3.Transform(Vector3.UnitZ, box.Transform.Rotation);
        Assert.True(Vector3.Distance(into * 2f, pushed) < 0.01f, $"{pushed}");
        Assert.Equal(["0 to 100"], ShotRecorder.Notes);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static Bullet MakeBullet(int count, float power)
    {
        var falling = Curve.Linear(0f, 1f, 1f, 0f);
        return new Bullet(100f, 100f, 0f, falling, count, power, falling, Curve.Constant(4f));
    }

    private static void Shoot(Bullet bullet)
    {
        var shooter = new Shooter
        {
            Layers = LayerMask.All,
            Listener = way => ShotRecorder.Note($"{way.Origin.Z:0.##} to {way.End.Z:0.##}"),
        };
        HitHelper.MakeShoot(bullet, new Entity("Muzzle").Transform, shooter);
    }

    private Entity Place(string name, Vector3 place, float turn, string parts = "")
    {
        _content.Write(
            $"{name}.object",
            $$"""
            {
              name: "{{name}}", scale: [4, 4, 0.2],
              components: [{ $type: "BoxCollider" }, { $type: "ShotRecorder" }, {{parts}}],
            }
            """);
        Entity placed = Assets.Load<Entity>(name)!.Copy(place, Angles.ToRotation(0f, turn, 0f));
        placed.Name = name;
        return placed;
    }
}
