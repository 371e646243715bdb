/*
 * Plays in the real levels with held keys and checks that places can be reached, that moved things
 * stay where they were left and that things can be taken. The constructor begins a new game, so
 * each test starts in TestLevel1. Places in the barn are given in its own coordinates and turned
 * into those of the world by PutInBarn and back by InBarn. Where a level is left or loaded, Arrive
 * has to be awaited before anything in it is looked up.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What the levels let the player do, played from a new game on.</summary>
public sealed class PlacesTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public PlacesTests()
    {
        _game.Begin();
    }

    /// <summary>
    /// Looked up at each use, since loading a level replaces its objects and a kept Transform would
    /// belong to the old ones.
    /// </summary>
    private static Transform Barn => PlayedGame.Find("Barn").Transform;

    /// <summary>Where the player is in the barn: its gate looks along z, one loft lies to either side.</summary>
    private static Vector3 InBarn => Barn.PointToLocal(PlayedGame.Place);

    [Fact]
    public void The_barn_is_climbed_jumped_across_ridden_up_to_and_crept_into()
    {
        // F takes hold of what he looks at, and two seconds of W bring him up to the loft on the
        // side of positive x.
        PutInBarn(new Vector3(0.1f, 0.1f, -1.3f), new Vector3(1f, 1.8f, -1.3f));
        _game.Hold(0.1f, Key.F);
        _game.Run(0.5f);
        _game.Hold(2f, Key.W);
        _game.Run(0.5f);
        AssertOnLoft(side: 1f);

        // The run-up of 0.45 seconds decides where he leaves the boards. Space comes while he
        // runs, and the keys stay held until he is across. Another running speed would need other
        // times.
        PutInBarn(new Vector3(3.2f, 2.95f, 1.3f), new Vector3(0f, 0f, 1.3f));
        _game.Hold(0.45f, Key.W, Key.LeftShift);
        _game.Hold(0.2f, Key.W, Key.LeftShift, Key.Space);
        _game.Hold(0.6f, Key.W, Key.LeftShift);
        _game.Run(0.5f);
        AssertOnLoft(side: -1f);

        PutInBarn(new Vector3(-8f, 0f, 0f), Vector3.Zero);
        _game.Hold(0.9f, Key.W);
        // He stands still for four seconds while he is carried up, then walks off at the height of
        // the loft.
        _game.Run(4f);
        _game.Hold(0.8f, Key.W);
        Assert.Equal((true, 2.98f), (InBarn.X > -4.5f, MathF.Round(InBarn.Y, 2)));

        // Upright he must be stopped before x -1.2, which shows that the gap is too low to walk
        // through. Then he crouches first and gets past x -2.
        PutInBarn(new Vector3(-0.4f, 0.1f, 1.97f), new Vector3(-3f, 0f, 1.97f));
        _game.Hold(1f, Key.W);
        Assert.True(InBarn.X > -1.2f);
        _game.Hold(0.5f, Key.C);
        _game.Hold(1.5f, Key.C, Key.W);
        Assert.True(InBarn.X < -2f);
    }

    [Fact]
    public void A_crate_that_was_pushed_stays_there_when_the_game_goes_on()
    {
        Vector3 before = FindCrate().Position;
        _game.Put(Barn.PointToWorld(new Vector3(0.6f, 0.1f, 0.5f)), before);
        _game.Hold(1.2f, Key.W);
        _game.Run(0.5f);
        Vector3 pushed = FindCrate().Position;
        // It must have moved, but not have been flung away.
        Assert.InRange(Vector3.Distance(before, pushed), 0.2f, 1.5f);

        LeaveAndContinue();
        Assert.Equal("TestLevel1", _game.Arrive());
        Assert.Equal(0f, Vector3.Distance(pushed, FindCrate().Position), 0.02f);
    }

    [Fact]
    public void The_gates_lead_to_the_quarry_and_back_and_all_stays_as_it_was_left()
    {
        // Lifted a little so that it doesn't start inside the floor. It gets a second to come to
        // rest before its place is noted.
        FindCrate().Position += new Vector3(0f, 0.2f, 0f) + (Barn.Forward * 0.8f);
        _game.Run(1f);
        Vector3 crate = FindCrate().Position;
        _game.Put(new Vector3(-8f, -1.2f, -84.6f), new Vector3(-8f, -0.3f, -86f));
        _game.Hold(0.1f, Key.F);
        Assert.Equal("Quarry", _game.Arrive());
        Assert.InRange(Vector3.Distance(PlayedGame.Place, new Vector3(-6f, -0.2f, -46.5f)), 0f, 0.5f);
        // He arrives with his back to the gate, which lies at z -50, and looks into the level.
        Assert.True(Player.Instance!.FPCamera.Transform.Forward.Z > 0.9f);
        Assert.NotNull(ControllerScript.CurrentController!.GetTarget(Player.Instance.TargetScript!));

        // Up the ramp to the first bench.
        _game.Put(new Vector3(-20f, 0.2f, -9f), new Vector3(-30.5f, 5f, 15f));
        _game.Hold(8.5f, Key.W);
        Assert.Equal(5f, PlayedGame.Place.Y, 0.3f);

        FindLoose().Position += new Vector3(2f, 0.2f, 0f);
        _game.Run(1f);
        Vector3 loose = FindLoose().Position;
        // The count is taken before one thing is picked up. After loading there must be one less,
        // so the thing taken doesn't lie there again.
        int things = Objects.FindAll<PickUpItem>().Count;
        Objects.FindAll<PickUpItem>()[0].OnUse(Player.Instance);
        _game.Run(0.1f);
        LeaveAndContinue();
        Assert.Equal("Quarry", _game.Arrive());
        Assert.Equal(0f, Vector3.Distance(loose, FindLoose().Position), 0.02f);
        Assert.Equal(things - 1, Objects.FindAll<PickUpItem>().Count);

        _game.Put(new Vector3(-6f, -0.2f, -48.6f), new Vector3(-6f, 0.3f, -50f));
        _game.Hold(0.1f, Key.F);
        Assert.Equal("TestLevel1", _game.Arrive());
        // The farm was left before the quarry was saved and loaded, so its crate must have been
        // kept along with that save.
        Assert.Equal(0f, Vector3.Distance(crate, FindCrate().Position), 0.02f);
        Assert.True(Player.Instance.FPCamera.Transform.Forward.Z > 0.9f);
    }

    /// <summary>Nothing that is used in another way lies over it, such as the place in a bed.</summary>
    [Fact]
    public void What_lies_about_can_be_taken()
    {
        // Collected over all five levels, so that a failure names every hidden thing at once.
        var hidden = new List<string>();
        foreach (string level in (ReadOnlySpan<string>)["TestLevel1", "Quarry", "Sawmill", "Moor", "Adit"])
        {
            if (level != "TestLevel1")
            {
                _game.Travel(level);
            }

            foreach (PickUpItem item in Objects.FindAll<PickUpItem>().Where(static item => !IsMetBySomeLook(item)))
            {
                hidden.Add($"{item.Item?.PrefabName} in {level} at {item.Transform.Position}");
            }
        }

        Assert.Empty(hidden);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>From where somebody may stand and look down on it.</summary>
    private static bool IsMetBySomeLook(PickUpItem item)
    {
        // The layers left out can't hide an item from a look.
        LayerMask looked = LayerMask.All & ~LayerMask.Of(Layers.Find("IgnoreRaycast"), Layers.Find("Trigger"), Layers.Find("Player"));
        Vector3 middle = item.Entity.GetInChildren<Collider>()!.Bounds.Center;
        for (int i = 0; i < 24; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 24f);
            // The looks go round the item in steps of 15 degrees from one metre aside, in turn 0.6
            // and 1.2 metres above it. For i = 6 that is (1, 0.6, 0). One that meets the item
            // first is enough.
            Vector3 from = middle + new Vector3(sin, i % 2 == 0 ? 0.6f : 1.2f, cos);
            if (Physics.LineCast(from, middle, out CastHit hit, looked) && hit.Entity.GetInParents<PickUpItem>() == item)
            {
                return true;
            }
        }

        return false;
    }

    private static Transform FindCrate() => PlayedGame.Find("Crate in the barn").Transform;

    private static Transform FindLoose() => PlayedGame.Find("Crate by the fire").Transform;

    /// <summary>What happens after the save must not count.</summary>
    private void LeaveAndContinue()
    {
        ApplicationManager.Instance!.SaveGame(0);
        _game.Hold(0.5f, Key.W);
        UIManager.Instance!.CloseAndOpenOptions();
        _game.Click("Exit to main menu");
        _game.Click("Do it");
        _game.Run(0.1f);
        // Returns right after the click. The caller has to await Arrive before the saved level is
        // there.
        _game.Click("Continue");
    }

    /// <summary>The boards, or the hay on them.</summary>
    private static void AssertOnLoft(float side)
    {
        // The side is 1 or -1, so one comparison serves both lofts: x -2 with side -1 gives 2.
        Assert.True(InBarn.X * side > 1.2f && InBarn.Y is > 2.9f and < 3.4f, $"He stands at {InBarn}.");
    }

    private void PutInBarn(Vector3 place, Vector3 target) => _game.Put(Barn.PointToWorld(place), Barn.PointToWorld(target));
}
