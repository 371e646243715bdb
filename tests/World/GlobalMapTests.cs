/*
 * Plays the global map: the walker is sent to places by goal, list, click, finger or stick, and
 * must be asked there whether to enter. The constructor loads the level, builds the navigation
 * mesh and checks that the walker stands on it, which the tests rely on. Modal windows that come
 * up on the way are answered with No, since they hold him up. Other tests ask the same mesh for
 * paths and compare them with the river and bridges of the content builder's ValleyLand, reached
 * through the extern alias.
 */
extern alias builder;

using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Emberwold.Localization;
using Xunit;
using ValleyLand = builder::Emberwold.ContentBuilder.ValleyLand;

namespace Emberwold.Tests;

public sealed class GlobalMapTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public GlobalMapTests()
    {
        _test.World.Scenes.Load("TestLevel_GlobalMap");
        // The level gets a few frames before the mesh is built from it, and the agent gets more
        // afterwards to find its place on the mesh.
        _test.Run(3);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _test.Run(30);
        Assert.True(Walker.Entity.Get<NavigationAgent>()!.IsOnMesh);
    }

    /// <summary>
    /// The mesh is chosen by the kind of the walker's own agent, so the paths in these tests are
    /// ones for him.
    /// </summary>
    private static NavMesh Ground => Walker.Entity.World.GetSystem<NavigationSystem>().GetMesh(Walker.Entity.Get<NavigationAgent>()!.Kind)!;
    private static GlobalMapEntryPoint Quarry
    {
        // Found by the scene its teleport leads to, so the name of the entity doesn't matter.
        get => Objects.FindAll<GlobalMapEntryPoint>().Find(place => place.Entity.Get<Teleport>()!.Transfer.Scene.SceneName == "Quarry")!;
    }

    private static GlobalMapCharacter Walker => GlobalMapCharacter.Instance!;

    [Fact]
    public void Who_walks_to_the_quarry_is_asked_and_may_walk_on()
    {
        GlobalMapEntryPoint quarry = Quarry;
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        // A fixed seed makes the chances on the road the same in each run.
        Chance.Seed(1);
        Assert.False(quarry.IsVisible);
        Walk(quarry.Transform.Position, () => question.Interactable);
        Assert.True(quarry.IsVisible);

        Buttons.Click("Stay on the road");
        Assert.False(question.Interactable);
        // A refusal must not tie him to the spot: he has to get more than 3 units away from the
        // quarry.
        Walk(new Vector3(-1.5f, 1f, -11f), () => Vector3.Distance(Walker.Transform.Position, quarry.Transform.Position) > 3f);
    }

    [Fact]
    public void Who_stands_before_a_place_and_chooses_it_again_is_asked_again()
    {
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        Chance.Seed(1);
        Walk(Quarry.Transform.Position, () => question.Interactable);
        // He already stands at the quarry and gives no answer between the clicks, so the question
        // must be there after each without any journey.
        for (int i = 0; i < 2; i++)
        {
            Objects.FindAll<FastLocationButton>().Find(IsToQuarry)!.Entity.Get<Button>()!.Click();
            _test.Run(25);
            Assert.True(question.Interactable);
        }

        // He is about to step back.
        Buttons.Click("Stay on the road");
        Click(FindOnScreen("Quarry"));
        _test.Run(25);
        Assert.True(question.Interactable);

        // Compares the localized strings themselves, so the test doesn't depend on the language
        // shown.
        static bool IsToQuarry(FastLocationButton row) => row.Entity.GetInChildren<TextLocalizator>()!.LocalizedString == Quarry.PointName;
    }

    [Fact]
    public void A_click_or_a_finger_on_a_place_leads_to_its_door()
    {
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        InputState input = _test.World.Input;
        foreach (string name in (string[])["Farm", "Quarry", "Sawmill", "Moor", "Adit"])
        {
            Assert.True(Ground.FindNearest(Objects.FindByName($"{name}'s road")!.Transform.Position, 5f, -1, out Vector3 road));
            // Agent, transform and goal are all set to the same point, so that no way left from
            // the place before draws him off.
            Walker.Entity.Get<NavigationAgent>()!.Warp(road);
            Walker.Transform.Position = road;
            Walker.GoTo(road);
            _test.Run(5);

            Vector2 point = FindOnScreen(name);
            // One place is touched instead of clicked, to cover both kinds of input. The frame
            // between putting the finger down and lifting it lets the touch be seen.
            if (name is "Sawmill")
            {
                input.PutFinger(1, point);
                _test.Run();
                input.MoveFinger(1, point, TouchPhase.Ended);
            }
            else
            {
                Click(point);
            }

            // Gives him up to 60 * 5 = 300 frames to arrive, and turns down whoever he meets.
            for (int i = 0; i < 60 && !question.Interactable; i++)
            {
                ModalWindow.Open.IfExists()?.NoButton.Click();
                _test.Run(5);
            }

            Assert.True(question.Interactable, $"{name}: the walker stands at {Walker.Transform.Position}.");
            Buttons.Click("Stay on the road");
        }
    }

    /// <summary>Without a mouse nobody could see a place for the first time.</summary>
    [Fact]
    public void A_stick_leads_to_a_place_that_was_never_seen()
    {
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        Vector3 goal = Objects.FindAll<GlobalMapEntryPoint>()
            .Find(place => place.Entity.Get<Teleport>()!.Transfer.Scene.SceneName == "Sawmill")!.Transform.Position;
        for (int i = 0; i < 200 && !question.Interactable; i++)
        {
            ModalWindow.Open.IfExists()?.NoButton.Click();
            // A stick gives a direction and no goal, so the direction is worked out again every
            // three frames. Height is left out, or it would shorten the push along the ground.
            Vector3 way = Vector3.Normalize((goal - Walker.Transform.Position) with { Y = 0f });
            _test.World.Input.MoveStick(AxisSource.LeftStickX, way.X);
            _test.World.Input.MoveStick(AxisSource.LeftStickY, way.Z);
            _test.Run(3);
        }

        Assert.True(question.Interactable, $"The walker stands at {Walker.Transform.Position}.");
    }

    [Fact]
    public void The_code_for_places_puts_all_that_lie_on_the_map_into_the_list_of_journeys()
    {
        CheatManager console = Assets.Load<Entity>("Interface/CheatConsole")!.Copy().Get<CheatManager>()!;
        _test.Run();
        console.EnterCheat(Cheats.OpenAllLocations);
        _test.Run(3);
        // The rows are sorted first, as the order in which they are found is not under test.
        Assert.Equal(
            ["The adit", "The farm", "The moor", "The old quarry", "The sawmill"],
            Objects.FindAll<FastLocationButton>().ConvertAll(row => row.Entity.GetInChildren<Text>()!.Content).Order());
    }

    [Fact]
    public void The_dashes_of_the_way_keep_their_size_and_lie_still_while_he_walks_over_them()
    {
        Streak way = Objects.FindFirst<PathDrawer>()!.Entity.Get<Streak>()!;
        Walker.GoTo(Quarry.Transform.Position);
        _test.Run(5);
        (Vector3 start, Vector3 milestone) = (Walker.Transform.Position, Vector3.Lerp(way.Points[^1], way.Points[^2], 0.5f));
        // The milestone lies halfway along the last straight of the line, which stays as it is
        // while he shortens the line from its other end.
        float before = CountPictures(milestone);
        _test.Run(40);
        // Had he not moved, equal counts would prove nothing.
        Assert.True(Vector3.Distance(start, Walker.Transform.Position) > 1f);
        Assert.Equal(before, CountPictures(milestone), 0.03f);

        // From the first point of the line to one on its last straight.
        float CountPictures(Vector3 place)
        {
            float length = 0f;
            for (int i = 1; i < way.Points.Length; i++)
            {
                length += Vector3.Distance(way.Points[i - 1], way.Points[i]);
            }

            // With a line of 10 and a place 2 before its end, the share is 1 - 2 / 10 = 0.8. Plain
            // distance to the end will do only because the place is on the last straight. Share
            // times tiling plus offset is the position in the picture that is drawn there.
            float share = 1f - (Vector3.Distance(place, way.Points[^1]) / length);
            return (share * way.Material!.GetTiling(Material.MainTexture).X) + way.Material.GetOffset(Material.MainTexture).X;
        }
    }

    [Fact]
    public void All_places_are_reached_over_the_bridges()
    {
        List<GlobalMapEntryPoint> places = Objects.FindAll<GlobalMapEntryPoint>();
        Assert.NotEmpty(places);
        Assert.All(places, place =>
        {
            var path = new NavPath();
            Assert.True(Ground.FindPath(Walker.Transform.Position, place.Transform.Position, -1, path), place.Entity.Name);
            // A path can be found without being complete, so its last corner is also checked
            // against the place.
            Assert.True(Vector3.Distance(path.Corners[^1], place.Transform.Position) < 1.5f, $"{place.Entity.Name} {path.Status} {path.Corners[^1]} {place.Transform.Position}");
        });
    }

    [Fact]
    public void The_near_bridge_is_walked()
    {
        var path = new NavPath();
        Assert.True(Ground.FindPath(FindGround(-9.4f, -4.2f), FindGround(-7.6f, 4.8f), -1, path));
        Assert.Equal(PathStatus.Complete, path.Status);
        // The two ends are about 9.2 apart in a straight line, so up to 14 leaves room for bends
        // but not for a long detour.
        Assert.InRange(path.Length, 9f, 14f);
    }

    [Fact]
    public void Nobody_walks_through_the_river()
    {
        List<Vector3> goals = Objects.FindAll<GlobalMapEntryPoint>().ConvertAll(static door => door.Transform.Position);
        var path = new NavPath();
        int crossings = 0;
        for (int i = 0; i < 40 * 24; i++)
        {
            // Starts form a grid of 40 by 24 points, 1.2 apart, round the middle of the map: i =
            // 41 gives x = 1.2 - 23.4 = -22.2 and z = 1.2 - 13.8 = -12.6. Those without ground or
            // path nearby are skipped, and the goals take turns.
            var start = new Vector3((i % 40 * 1.2f) - 23.4f, 2f, (i / 40 * 1.2f) - 13.8f);
            if (!Ground.FindNearest(start, 2f, -1, out start) || !Ground.FindPath(start, goals[i % goals.Count], -1, path))
            {
                continue;
            }

            for (int corner = 1; corner < path.Corners.Count; corner++)
            {
                (Vector3 from, Vector3 to) = (path.Corners[corner - 1], path.Corners[corner]);
                // Samples each straight every 0.2 units, since its corners alone could lie on both
                // banks with water between. Two equal corners give no samples and so no division
                // by 0.
                for (float way = 0f, length = Vector3.Distance(from, to); way < length; way += 0.2f)
                {
                    Vector3 place = Vector3.Lerp(from, to, way / length);
                    // A negative distance counts as being over the water, which is allowed only
                    // within 1.3 of a bridge.
                    if (ValleyLand.GetWaterDistance(new Vector2(place.X, place.Z)) < 0f)
                    {
                        crossings++;
                        Assert.Contains(ValleyLand.Bridges, bridge => Vector2.Distance(bridge.Place, new Vector2(place.X, place.Z)) < 1.3f);
                    }
                }
            }
        }

        // Without a single crossing the check in the loop would never have run, and the test would
        // pass for nothing.
        Assert.NotEqual(0, crossings);
    }

    [Fact]
    public void Whoever_is_met_holds_the_walker_up_until_the_answer()
    {
        Vector3 start = Walker.Transform.Position;
        Walker.GoTo(Quarry.Transform.Position);
        _test.Run(50);
        Assert.NotEqual(start, Walker.Transform.Position);

        Walker.MeetSomebody();
        // He gets these frames to come to rest; only then is his place noted and compared after 50
        // more.
        _test.Run(50);
        Vector3 place = Walker.Transform.Position;
        _test.Run(50);
        Assert.Equal(place, Walker.Transform.Position);
        ModalWindow question = ModalWindow.Open!;
        question.NoButton.Click();
        question.YesButton.Click(); // too late
        _test.Run(50);
        // No new goal was given, so he must take up the old way by himself after the answer.
        Assert.NotEqual(place, Walker.Transform.Position);
    }

    public void Dispose() => _test.Dispose();

    private static Vector3 FindGround(float x, float z)
    {
        // The search starts at the height of the land itself, because it reaches only 0.6 units.
        Assert.True(Ground.FindNearest(new Vector3(x, ValleyLand.GetHeight(x, z), z), 0.6f, -1, out Vector3 ground));
        return ground;
    }

    private static Vector2 FindOnScreen(string place)
    {
        Vector3 middle = Objects.FindByName($"{place} on the map")!.Transform.Position;
        return GlobalMapCamera.Instance!.Camera.WorldToWindow(middle) + new Vector2(0f, 10f);
    }

    private void Click(Vector2 point)
    {
        InputState input = _test.World.Input;
        input.MoveMouse(point, Vector2.Zero);
        input.Press(Key.MouseLeft, down: true);
        // The frame between press and release lets the press be seen. The release takes effect in
        // the frames that the caller runs next.
        _test.Run();
        input.Press(Key.MouseLeft, down: false);
    }

    private void Walk(Vector3 goal, Func<bool> isThere)
    {
        // The condition is asked before each round, so nothing moves if it already holds. At most
        // 60 * 25 = 1500 frames pass, and the goal is given again each round in case a meeting
        // broke the journey off.
        for (int i = 0; i < 60 && !isThere(); i++)
        {
            ModalWindow.Open.IfExists()?.NoButton.Click();
            Walker.GoTo(goal);
            _test.Run(25);
        }

        Assert.True(isThere());
    }
}
