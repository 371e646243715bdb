/*
 * Checks parts around the player one at a time, in three kinds of world. The cursor and the
 * follower need the whole player of a PlayedYard; the plain walker is built from a small content
 * text and stands in a ShippedWorld with a floor and a Bell to click; the swinging buoy needs no
 * more than a TestWorld. Input is handed to the world first and takes effect in the run after it,
 * so each check follows a run.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The small things round the player: the cursor, the plain walker, what swings, follows his eyes or starts afresh.</summary>
public sealed class PlayerPartsTests
{
    [Fact]
    public void The_cursor_is_free_for_windows_the_dead_and_who_asks_for_it()
    {
        using var yard = new PlayedYard();
        Check(true);
        EventManager.Instance.LockInput(this);
        Check(false);
        EventManager.Instance.UnlockInput(this);
        Check(true);
        // No window is open now, so it is this key alone that frees the cursor.
        yard.Hold(0.05f, Key.Z);
        Check(false);
        yard.Hold(0.05f, Key.Z);
        PlayedYard.Hub.Dead.Start();
        Check(false);

        // Gives the game 0.1 s to react before the cursor's state is read.
        void Check(bool isCaptured)
        {
            yard.Run(0.1f);
            Assert.Equal(isCaptured, zt_Utility.LockCursor);
        }
    }

    [Fact]
    public void What_follows_him_is_where_his_eyes_are_in_the_same_frame()
    {
        using var yard = new PlayedYard();
        Transform follower = new Entity("Follower").Add<PlayerFollower>().Transform;
        yard.Put(-8f, 0f, -12f, 90f);
        // Compared without any tolerance during the walk: a follower that is a frame late would be
        // off by that frame's way.
        yard.Hold(0.5f, () => Assert.Equal(PlayedYard.Eyes.Transform.Position, follower.Position), Key.W);
    }

    [Fact]
    public void The_plain_walker_looks_round_until_space_lets_him_click()
    {
        using var test = new ShippedWorld();
        Yard.Box("Floor", new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f));
        // Its middle is as high as the walker's eyes and 5 m along +X, so a level look at yaw 90
        // meets it.
        var bell = Yard.Box("Bell", new Vector3(5f, 1.6f, 0f), Vector3.One).Entity.Add<Bell>();
        Transform walker = MakeWalker();
        test.Run(2);

        // 90 degrees to the right, and farther down than he can bend.
        test.World.Input.MoveMouse(default, new Vector2(900f, -4000f));
        test.Run();
        Assert.Equal((90f, 120f), (MathF.Round(walker.EulerAngles.Y), MathF.Round(FindPitch())));
        // 1200 units are the 120 degrees back to level. That works if the bend was stopped at its
        // limit and the surplus of the first move forgotten.
        test.World.Input.MoveMouse(default, new Vector2(0f, 1200f));
        test.Run();
        Click();
        // While the cursor is captured, a click does nothing even with the bell straight ahead.
        Assert.Equal(0, bell.Rings);

        Press(Key.Space);
        Assert.False(zt_Utility.LockCursor);
        Click();
        Assert.Equal(1, bell.Rings);

        void Press(Key key)
        {
            // Down and up get a step each, so that the press is seen before the release.
            test.World.Input.Press(key, down: true);
            test.Run();
            test.World.Input.Press(key, down: false);
            test.Run();
        }

        void Click()
        {
            // Puts the cursor in the middle of the window with no movement, so the view doesn't
            // turn away from the bell.
            test.World.Input.MoveMouse(new Vector2(test.World.Window.Width, test.World.Window.Height) * 0.5f, default);
            Press(Key.MouseLeft);
        }

        float FindPitch()
        {
            Vector3 forward = walker.GetChild(0).Forward;
            // The angle between the eyes' and the body's forward. It has no sign, and it is the
            // pitch as long as the eyes don't turn sideways on the body.
            return MathF.Acos(Vector3.Dot(forward, walker.Forward)) * Angles.ToDegrees;
        }

        static Transform MakeWalker()
        {
            // Disposed when the method returns, so the walker is loaded and copied before that.
            using var content = new TestContent();
            content.Write("Walker.object", """
                {
                  name: "Walker", components: [{ $type: "CharacterBody" }, { $type: "Character", viewCamera: "#eyes", moveSpeed: 3 }],
                  children: [{ id: "eyes", name: "Eyes", tag: "MainCamera", position: [0, 1.6, 0], components: [{ $type: "Camera" }] }],
                }
                """);
            return Assets.Load<Entity>("Walker")!.Copy().Transform;
        }
    }

    [Fact]
    public void An_axis_that_no_longer_swings_stays_where_it_is()
    {
        using var test = new TestWorld();
        var buoy = new Entity("Buoy").Add<zt_Bob>();
        buoy.BobRate = new Vector3(0f, 4f, 3f);
        buoy.BobAmp = new Vector3(1f, 0.5f, 0.25f);
        test.Run(20);
        Vector3 place = buoy.Transform.Position;
        // 20 steps make 0.4 s, hence 4 * 0.4 = 1.6 and 3 * 0.4 = 1.2. X has an amplitude but no
        // rate and stays at 0.
        Assert.Equal(new Vector3(0f, 0.5f * MathF.Cos(1.6f), 0.25f * MathF.Cos(1.2f)), place, (a, b) => Vector3.Distance(a, b) < 1e-4f);

        buoy.BobRate.Y = 0f;
        test.Run(20);
        // Exactly equal: with a rate of 0 the cosine would be 1 and throw it to 0.5, but the axis
        // must keep its last value while Z swings on.
        Assert.Equal(place.Y, buoy.Transform.Position.Y);
        Assert.NotEqual(place.Z, buoy.Transform.Position.Z);
    }

    /// <summary>Something that the plain walker can click.</summary>
    private sealed class Bell : Component, IInteractable
    {
        public int Rings { get; private set; }

        public void StartInteraction() => Rings++;
    }
}
