/*
 * Visits five levels in a played game and checks that each PickUpItem can be seen from at least
 * one of 24 points around it. IsInSight does so by casting lines from those points to the centre
 * of the item's collider.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LooseItemTests
{
    /// <summary>Beds, boxes and doors are used where they are looked at, and so may hide what lies on them.</summary>
    [Theory]
    [InlineData("TestLevel1")]
    [InlineData("Quarry")]
    [InlineData("Sawmill")]
    [InlineData("Moor")]
    [InlineData("Adit")]
    public void Everything_that_lies_about_is_in_sight_from_somewhere(string level)
    {
        using var game = new PlayedGame();
        game.Begin();
        if (level != "TestLevel1")
        {
            game.Travel(level);
        }

        foreach (PickUpItem thing in Objects.FindAll<PickUpItem>())
        {
            Assert.True(IsInSight(thing), $"{thing.Entity.Name} at {thing.Transform.Position} is hidden.");
        }
    }

    private static bool IsInSight(PickUpItem thing)
    {
        LayerMask all = LayerMask.Of(zt_Layer.Default, Layers.Find("Decoration"), zt_Layer.MovableObject, zt_Layer.Pickup);
        Vector3 place = thing.Entity.GetInChildren<Collider>()!.Bounds.Center;
        // Two rings of twelve points, 30 degrees apart and one unit out: the first ring 1 above
        // the item, the second 0.4 above.
        for (int i = 0; i < 24; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / 12f);
            Vector3 eyes = place + new Vector3(sine, i < 12 ? 1f : 0.4f, cosine);
            // What the line hits first must belong to this very item; the collider may sit on a
            // child, so its parents are searched.
            if (Physics.LineCast(eyes, place, out CastHit hit, all) && hit.Entity.GetInParents<PickUpItem>() == thing)
            {
                return true;
            }
        }

        return false;
    }
}
