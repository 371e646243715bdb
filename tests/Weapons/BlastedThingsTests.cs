/*
 * Sets off two blasts in the middle of a ring of loose things and measures how high and how far
 * they fly. The things first come to rest, then their places are noted, and three seconds of
 * flight are followed step by step.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Weaponry;
using Xunit;

namespace Emberwold.Tests;

public sealed class BlastedThingsTests : IDisposable
{
    private readonly BagFixture _bag = new();

    /// <summary>Two at once, as when one drum sets off another.</summary>
    [Theory]
    [InlineData("Weapons/Thrown/RaiderBlast")]
    [InlineData("Props/Charge")]
    public void What_lies_beside_a_blast_flies_but_stays_near(string blast)
    {
        _bag.AddGround();
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0.1f, -30f));
        Entity[] things =
        [
            .. new[] { "PadlockKey", "Bread", "MachineGun" }.Select(item => PickUpManager.Instance!.GetPickUp(BagFixture.Make(item))!.Entity),
            _bag.Place("""{ template: "Weapons/Thrown/Grenade" }"""), _bag.Place("""{ template: "Props/ShootingTin" }"""),
        ];
        // Five things stand 72 degrees apart on a circle of radius 1, so each is equally far from
        // the blast.
        for (int i = 0; i < things.Length; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / things.Length);
            things[i].Transform.Position = new Vector3(sine, 0.2f, cosine);
        }

        _bag.Run(2f);
        Vector3[] before = Array.ConvertAll(things, thing => thing.Transform.Position);
        for (int i = 0; i < 2; i++)
        {
            Entity charge = Assets.Load<Entity>(blast)!.Copy(new Vector3(0f, 0.05f, 0f), Quaternion.Identity);
            // A blast without an Explosive on its root is only copied here, not set off.
            charge.Get<Explosive>().IfExists()?.Explode();
        }

        float height = 0f;
        for (int i = 0; i < 180; i++)
        {
            // The height is taken at each of 180 steps, as the end alone would miss the peak.
            _bag.Run(1f / 60f);
            height = MathF.Max(height, things.Max(thing => thing.Transform.Position.Y));
        }

        float[] ways = things.Select((thing, i) => Vector3.Distance(thing.Transform.Position, before[i])).ToArray();
        Assert.InRange(height, 0f, 2f);
        // Only the farthest has to move a metre, but none may pass ten.
        Assert.InRange(ways.Max(), 1f, 10f);
    }

    public void Dispose() => _bag.Dispose();
}
