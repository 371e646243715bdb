/*
 * Drives the player's thrower by simulated keys, gamepad and fingers, and tells by the number of
 * grenades left whether one was thrown. Wear puts them on and waits until the arm is active. A
 * throw needs a press, some time and a release; most tests put something between the press and the
 * release and then look whether a grenade was spent. Input only changes a state, so _bag.Run has
 * to follow before the game can act on it.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Things that the player wears to throw them.</summary>
public sealed class ThrowTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public ThrowTests()
    {
        _bag.AddGround();
    }

    private static Player Player => Player.Instance!;

    private Thrower Arm => Player.Entity.GetInChildren<Thrower>()!;

    [Fact]
    public void Held_longer_it_flies_farther_and_blows_up_where_it_lies()
    {
        Wear("Grenade", 2);
        // Of two grenades each call asserts that it spends one, so afterwards the arm must be
        // inactive and the bag without any. The nearer throw comes first, as initialisers run from
        // left to right.
        float near = Throw(0.5f), far = Throw(1.6f);

        Assert.InRange(near, 4f, 22f);
        Assert.True(far > near + 3f, $"{near} and {far}");
        Assert.False(Arm.Active);
        Assert.Null(BagFixture.Bag.Items.FirstOrDefault(item => item.PrefabName == "Grenade"));
    }

    [Fact]
    public void Who_throws_cannot_shoot_and_binoculars_put_it_back()
    {
        Wear("Grenade", 3);
        BagFixture.Carry("ServicePistol");
        BagFixture.Wear("ServicePistol");
        _bag.Run(2f);
        Assert.False(Arm.IsBlockingShoots);

        Press(true);
        _bag.Run(0.6f);
        Assert.Equal((true, true), (Arm.IsThrowing, Arm.IsBlockingShoots));
        // The key is still down here. Its release below must find no throw left to finish, so all
        // three grenades remain.
        Arm.CancelThrow();
        _bag.Run(0.1f);
        Press(false);
        _bag.Run(2f);

        Assert.Equal((false, false, 3), (Arm.IsThrowing, Arm.IsBlockingShoots, Count("Grenade")));
    }

    /// <summary>While the window is minimised the game has no frames.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_turns_to_another_program_throws_nothing_and_comes_back_to_a_pause(bool isMinimized)
    {
        Wear("Grenade", 3);
        Press(true);
        _bag.Run(0.6f);
        _bag.Test.World.Input.ChangeFocus(hasFocus: false);
        // With zero seconds the focus goes and returns without time between, so the throw must be
        // dropped even if no frame could notice the loss.
        _bag.Run(isMinimized ? 0f : 0.1f);
        _bag.Test.World.Input.ChangeFocus(hasFocus: true);
        _bag.Run(2f);

        Assert.Equal((false, 3, true), (Arm.IsThrowing, Count("Grenade"), Player.FPPlayer.Pause.Get()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_throws_by_a_gamepad_that_is_taken_away(bool isLast)
    {
        Wear("Grenade", 3);
        InputState input = _bag.Test.World.Input;
        input.Press(Key.GamepadRightShoulder, down: true);
        _bag.Run(0.6f);
        Assert.True(Arm.IsThrowing);
        // The release and the loss of the gamepad come together, before time runs again, and must
        // not be taken for a throw.
        input.Press(Key.GamepadRightShoulder, down: false);
        input.ForgetGamepad(isLast);
        _bag.Run(2f);
        Assert.Equal((false, 3), (Arm.IsThrowing, Count("Grenade")));
    }

    /// <summary>A crossbow is spanned by itself.</summary>
    [Fact]
    public void A_weapon_that_is_reloaded_behind_a_grenade_doesnt_hold_it_back()
    {
        Wear("Grenade", 3);
        Press(true);
        _bag.Run(0.6f);
        // Marks a reload as running while the grenade is held; the release must still spend one,
        // from 3 to 2.
        Player.FPPlayer.Reload.Active = true;
        Press(false);
        _bag.Run(1f);
        Assert.Equal((false, 2), (Arm.IsThrowing, Count("Grenade")));
    }

    [Fact]
    public void Who_opens_his_backpack_with_a_grenade_in_hand_throws_nothing()
    {
        Wear("Grenade", 3);
        Press(true);
        _bag.Run(0.6f);
        UIManager.Instance!.OnInventoryButtonClick();
        _bag.Run(0.1f);
        Press(false);
        _bag.Run(2f);

        Assert.Equal((false, 3), (Arm.IsThrowing, Count("Grenade")));
    }

    /// <summary>Unless that goes from below it, because he uses a key.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    public void A_finger_throws_by_a_button_of_its_own(bool usesKey, int left)
    {
        Wear("Grenade", 3);
        InputState input = _bag.Test.World.Input;
        // The first finger stays down to the end, so the second has to be told apart by its number
        // when it presses the button and lifts.
        input.PutFinger(1, new Vector2(700f, 400f));
        _bag.Run(0.1f);
        Vector2 button = Buttons.FindMiddle(Objects.FindFirst<ThrowButton>()!);
        input.PutFinger(2, button);
        _bag.Run(0.6f);
        if (usesKey)
        {
            input.Click(Key.L);
            _bag.Run(0.1f);
        }

        input.MoveFinger(2, button, TouchPhase.Ended);
        _bag.Run(1f);
        Assert.Equal(left, Count("Grenade"));
    }

    public void Dispose() => _bag.Dispose();

    private static int Count(string name)
    {
        // Full is asked before IconItem is read, as an empty frame may have none. With the last
        // grenade gone the sum is 0.
        return Equpment.Instance!.BodyFrames.Where(frame => frame.Full && frame.IconItem!.Item.PrefabName == name)
            .Sum(frame => frame.IconItem!.Item.Count);
    }

    private void Wear(string thing, int count)
    {
        BagFixture.Carry(thing, count);
        BagFixture.Wear(thing);
        // The seed makes chance the same in each run from here on. The second after it lets the
        // arm become active, which is asserted so that no test goes on without it.
        Chance.Seed(1);
        _bag.Run(1f);
        Assert.True(Arm.Active);
    }

    /// <summary>How far away it blows up.</summary>
    private float Throw(float held)
    {
        int before = Count("Grenade");
        Press(true);
        _bag.Run(held);
        Press(false);
        _bag.Run(1f);
        Assert.Equal(before - 1, Count("Grenade"));
        Entity grenade = Objects.FindFirst<Grenade>()!.Entity;
        Vector3 place = default;
        // Follows the grenade for at most 300 steps of 0.02 s, or 6 s. The place is read before
        // each step, so the last one kept is no more than a step older than the blast.
        for (int i = 0; i < 300 && grenade.IsActive; i++)
        {
            place = grenade.Transform.Position;
            _bag.Run(0.02f);
        }

        Assert.False(grenade.IsActive);
        return Vector3.Distance(place, Player.Transform.Position);
    }

    private void Press(bool isDown) => _bag.Test.World.Input.Press(Key.T, isDown);
}
