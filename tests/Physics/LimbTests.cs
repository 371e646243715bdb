using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>People and wolves in the test yard: their limbs are hit where the animation has them, and fall when they let go.</summary>
public sealed class LimbTests : IDisposable
{
    private readonly ShippedContent _content = new();
    private readonly TestWorld _test = new();

    public LimbTests()
    {
        _test.World.Scenes.Load("TestYard");
        _test.Run();
    }

    public static TheoryData<string, string, Vector3, float, float> Falls
    {
        get
        {
            var falls = new TheoryData<string, string, Vector3, float, float>();
            foreach (string body in new[] { "People/Guard", "Beasts/Wolf" })
            {
                falls.Add(body, "shot where it stands", new Vector3(-20f, 0f, -20f), 0f, 0f);
                falls.Add(body, "running", new Vector3(-20f, 0f, -20f), 5f, 0f);
                falls.Add(body, "on a slope", new Vector3(3f, 1.65f, -34f), 0f, 0f);
                falls.Add(body, "on stairs", new Vector3(2.2f, 1.6f, -19f), 0f, 0f);
                falls.Add(body, "thrown by a blast", new Vector3(-20f, 0f, -20f), 0f, 9f);
            }

            return falls;
        }
    }

    [Theory]
    [MemberData(nameof(Falls))]
    public void A_body_falls_without_a_jump_and_comes_to_rest(string template, string how, Vector3 place, float speed, float blast)
    {
        Animator body = Place(template, place);
        body.SetFloat(template.StartsWith("People") ? "Forward" : "Speed", speed);
        for (int i = 0; i < 40; i++)
        {
            body.Transform.Position += body.Transform.Forward * (speed * 0.02f);
            _test.Run();
        }

        RigidBody[] limbs = FindLimbs(body);
        Vector3[] before = limbs.Select(limb => limb.Transform.Position).ToArray();
        LetGo(body);
        float mass = limbs.Sum(limb => limb.Mass);
        Vector3 momentum = limbs.Aggregate(Vector3.Zero, (sum, limb) => sum + (limb.Velocity * limb.Mass));
        Assert.Equal(speed, Vector3.Dot(momentum, body.Transform.Forward) / mass, 0.6f);
        foreach (RigidBody limb in limbs)
        {
            limb.AddExplosion(limb.Mass * blast, place + new Vector3(0.8f, 0.1f, 0.3f), 4f, 0.4f);
        }

        _test.Run();
        float farthest = limbs.Select((limb, i) => Vector3.Distance(limb.Transform.Position, before[i])).Max();
        Assert.InRange(farthest, 0f, 0.05f + ((speed + blast) * 0.04f));
        int frames = 0;
        while (!limbs.All(limb => limb.IsAsleep))
        {
            Assert.True(++frames < 250, $"{how}: still moves after 5 s: {limbs.Max(limb => limb.Velocity.Length())} m/s");
            _test.Run();
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static Animator Place(string template, Vector3 place)
    {
        return Assets.Load<Entity>(template)!.Copy(place, Quaternion.Identity).Get<Animator>()!;
    }

    private static RigidBody[] FindLimbs(Animator body)
    {
        return body.Entity.GetAllInChildren<RigidBody>().Where(limb => limb.Entity != body.Entity).ToArray();
    }

    private static void LetGo(Animator body)
    {
        body.Entity.GetAllInChildren<RigidBody>().ForEach(limb => limb.IsKinematic = false);
        Objects.Destroy(body);
    }
}
