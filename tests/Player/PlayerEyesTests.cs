/*
 * Checks what the player's look picks out and what the use key then does to it. The constructor
 * sets a Lever on the pickup layer at a height of 1.75 m, and the player 1.8 m before it, facing
 * it. Most tests then change the scene, run a tenth of a second so that the look is renewed, and
 * read the result through Seen. Lever counts its uses and looks, which tells a press from a held
 * key.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PlayerEyesTests : IDisposable
{
    private readonly PlayedYard _yard = new();
    private readonly Lever _lever;

    public PlayerEyesTests()
    {
        var lever = new Entity("Lever") { Layer = zt_Layer.Pickup };
        lever.Transform.Position = new Vector3(0f, 1.75f, -10f);
        lever.Add<BoxCollider>().Size = new Vector3(0.2f);
        _lever = lever.Add<Lever>();
        _yard.Put(0f, 0f, -11.8f, 0f);
    }

    /// <summary>
    /// Calls the delegate held by EventManager, which must be set by then, so the yard with its
    /// player has to exist first.
    /// </summary>
    private static InteractionObject? Seen => EventManager.Instance.GetLookItem!();

    [Fact]
    public void A_thing_in_reach_is_seen_once_and_used_with_each_press()
    {
        Assert.Same(_lever, Seen);

        // Without a weapon that button must not keep his hands busy.
        _yard.Hold(0.1f, Key.MouseLeft);
        _yard.Hold(0.2f, Key.F);
        _yard.Run(0.1f);
        _yard.Hold(0.2f, Key.F);
        // Each press is held for 0.2 s and still counts once. He never looks away in between, so
        // there is one look for two uses.
        Assert.Equal((2, 1), (_lever.Uses, _lever.Looks));
    }

    [Theory]
    [InlineData("far")]
    [InlineData("hidden")]
    [InlineData("jammed")]
    [InlineData("gone")]
    public void What_is_out_of_reach_can_not_be_used(string why)
    {
        switch (why)
        {
            case "far":
                // The lever is now 2.9 m away along z, no longer 1.8 m.
                _yard.Put(0f, 0f, -12.9f, 0f);
                break;
            case "hidden":
                Yard.Box("Wall", new Vector3(0f, 1f, -10.5f), new Vector3(2f, 2f, 0.1f));
                break;
            case "jammed":
                _lever.IsJammed = true;
                break;
            default:
                Objects.Destroy(_lever.Entity);
                break;
        }

        // Gives the look time to notice the change, as Seen could otherwise still be the lever
        // from before.
        _yard.Run(0.1f);
        Assert.Null(Seen);
        _yard.Hold(0.1f, Key.F);
        Assert.Equal(0, _lever.Uses);
    }

    [Theory]
    [InlineData(0.16f, 0f, true)]
    [InlineData(0.25f, 0f, false)]
    [InlineData(0.16f, 0.1f, false)]
    public void A_thing_close_to_the_line_of_sight_is_met_unless_something_hides_it(float side, float boardHeight, bool isSeen)
    {
        // The lever is 0.2 m wide. At 0.16 its edge is 0.06 m beside the line of sight and it is
        // met; at 0.25 it is 0.15 m beside it and is missed.
        _lever.Transform.Position += new Vector3(side, 0f, 0f);
        if (boardHeight > 0f)
        {
            var board = new Entity("Board");
            board.Transform.Position = new Vector3(side, 1.75f, -10.5f);
            // The board's edge is at 0.16 − 0.125 = 0.035 m, so it leaves the line itself free and
            // yet hides the lever. The parameter boardHeight goes into its size along z.
            board.Add<BoxCollider>().Size = new Vector3(0.25f, 0.4f, boardHeight);
        }

        _yard.Run(0.1f);
        Assert.Equal(isSeen ? _lever : null, Seen);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wall_is_not_the_bench_before_it_but_a_crate_is_what_it_holds(bool hasOwnBody)
    {
        Entity outer = Yard.Box("Outer", new Vector3(0f, 1.75f, -10.4f), new Vector3(2f, 2f, 0.2f)).Entity;
        var inner = new Entity("Inner", outer);
        inner.Transform.Position = new Vector3(1.5f, 1.75f, -10.4f);
        // Inner is 1.5 m to the side, beyond the edge of Outer's box. Without a collider of its
        // own, its lever is found by looking at Outer; with one, only its own box counts for it.
        if (hasOwnBody)
        {
            inner.Add<BoxCollider>().Size = new Vector3(0.2f);
        }

        Lever lever = inner.Add<Lever>();
        _yard.Run(0.1f);
        Assert.Equal(hasOwnBody ? null : lever, Seen);
    }

    [Fact]
    public void Who_uses_it_while_walking_stands_still_once_it_has_taken_the_input()
    {
        // Makes OnUse lock the input while S is still held. The speed he has by then must not
        // carry him on.
        _lever.TakesInput = true;
        _yard.Hold(0.1f, Key.F, Key.S);
        Vector3 place = PlayedYard.Place;
        _yard.Run(1f);
        Assert.Equal(0f, Vector3.Distance(place, PlayedYard.Place), 0.05f);
    }

    /// <summary>There falls what is thrown at a body, a fire or a gate. But who looks at a note reads it.</summary>
    [Theory]
    [InlineData(1f, true)]
    [InlineData(0.2f, false)]
    public void What_lies_in_the_room_round_a_thing_is_met_before_it_even_under_the_dead(float size, bool hasRoom)
    {
        BoxCollider room = _lever.Entity.Get<BoxCollider>()!;
        (room.Size, room.IsTrigger) = (new Vector3(size), true);
        var thing = new Entity("Thing") { Layer = zt_Layer.Pickup };
        thing.Transform.Position = new Vector3(0.13f, 1.75f, -10f);
        thing.Add<BoxCollider>().Size = new Vector3(0.1f);
        PickUpItem lying = thing.Add<PickUpItem>();
        lying.Initialize(new GarbageItem());
        var limb = new Entity("Limb") { Layer = zt_Layer.Ragdoll };
        // Lies 0.2 m nearer to him than the thing and covers it, but must not hide it.
        limb.Transform.Position = new Vector3(0.13f, 1.75f, -10.2f);
        limb.Add<BoxCollider>().Size = new Vector3(0.15f);
        _yard.Run(0.1f);
        Assert.Same(hasRoom ? lying : _lever, Seen);
    }

    public void Dispose() => _yard.Dispose();
}
