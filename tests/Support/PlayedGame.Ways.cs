using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

/// <content>How he gets about: by the ways of the levels and over the world map, to people and to things.</content>
internal sealed partial class PlayedGame
{
    /// <summary>Takes the ways that the levels have: out by what leads there or into the valley, and over the world map.</summary>
    public void Walk(string level)
    {
        const string Map = "TestLevel_GlobalMap";
        for (int i = 0; i < 3 && World.Current.Scenes.Active.Name is var here && here != level; i++)
        {
            if (here == Map)
            {
                WalkOnMap(level);
            }
            else
            {
                List<Teleport> ways = Objects.FindAll<Teleport>();
                Teleport? way = ways.Find(way => way.Transfer.Scene.SceneName == level) ?? ways.Find(way => way.Transfer.Scene.SceneName == Map);
                Assert.True(way != null || ways.Count > 0, $"No way leads out of {here}.");
                (way ?? ways[0]).OnUse(Player.Instance!);
            }

            Arrive();
        }

        Assert.Equal(level, World.Current.Scenes.Active.Name);
        Run(1f);
    }

    /// <summary>Walks to something that lies about, looks for a side from which it can be reached, and takes it.</summary>
    public void PickUp(string item)
    {
        PickUpItem thing = Objects.FindAll<PickUpItem>().Find(thing => thing.Item?.PrefabName == item)
            ?? throw new InvalidOperationException($"No {item} lies here.");
        Vector3 there = thing.Transform.Position;
        FindWay(there);
        for (int i = 0; i < 12 && thing != null; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / 12f);
            if (WaitForWays().FindNearest(there + new Vector3(sine, -0.5f, cosine), 1f, -1, out Vector3 side))
            {
                Put(side, there);
                Hold(0.1f, Key.F);
                Run(0.3f);
            }
        }

        Assert.True(thing == null, $"Nobody gets at the {item} at {there}.");
        Run(1f);
    }

    /// <summary>Comes to another level from the road.</summary>
    public void Travel(string level)
    {
        ApplicationManager.Instance!.ChangeLevel(new Transfer(new SceneReference($"Levels/{level}.scene"), "Road"));
        Assert.Equal(level, Arrive());
    }

    public NavMesh WaitForWays() => _test.WaitForWays();

    /// <summary>Walks up to somebody, if one can get there, and speaks to him.</summary>
    public void GoTo(string person)
    {
        const float Near = 1.5f, Reach = 2.4f;

        // He may be walking himself.
        for (int i = 0; i < 8 && !EventManager.Instance.IsInputFreezed; i++)
        {
            Vector3 there = FindPerson(person).Transform.Position;
            NavPath path = FindWay(there);
            Assert.True(Vector3.Distance(path.Corners[^1], there) < Reach, $"One gets from {Place} to {path.Corners[^1]}, but {person} is at {there}.");
            there = FindPerson(person).Transform.Position;
            Vector3 before = path.Corners.FindLast(corner => Vector3.Distance(corner, there) > Near);
            Vector3 aside = (before == default ? Place : before) - there;

            // Somebody else may stand or sit in between.
            aside = Vector3.Transform(aside, Angles.ToRotation(0f, i / 2 * (i % 2 == 0 ? 35f : -35f), 0f));
            Put(there + (Vector3.Normalize(aside with { Y = 0f }) * Near), there + new Vector3(0f, 1.2f, 0f));
            if (EventManager.Instance.GetLookItem!() is not NPC seen || seen == FindPerson(person))
            {
                Hold(0.1f, Key.F);
                Run(0.3f);
            }
        }

        Assert.True(EventManager.Instance.IsInputFreezed, $"Who looks at {person} can't speak to him.");
    }

    /// <summary>The last thing said leads to another level.</summary>
    public void GoWith(string person, string level, params string[] answers)
    {
        Say(person, answers);
        Run(0.2f);
        Assert.Equal(level, Arrive());
        Run(1f);
    }

    /// <summary>Types its number at the door of the burning mine.</summary>
    public void OpenTheMine()
    {
        Put(new Vector3(0.3f, 0f, -38.4f), new Vector3(0.4f, 1.2f, -37f));
        Hold(0.1f, Key.F);
        Run(1f);
        foreach (Key key in (ReadOnlySpan<Key>)[Key.Digit4, Key.Digit0, Key.Digit0, Key.Digit9, Key.Return])
        {
            Hold(0.1f, key);
            Run(0.2f);
        }

        Run(3f);
        Assert.True(Objects.FindAll<Door>().Single().State);
    }

    /// <summary>Wide land has ways only round the player, so he comes nearer first.</summary>
    private NavPath FindWay(Vector3 goal)
    {
        const float Stage = 60f, Sky = 90f;
        var path = new NavPath();
        for (int waits = 0; !WaitForWays().FindPath(Place, goal, -1, path);)
        {
            Vector3 way = goal - Place;
            if (way.Length() < Stage)
            {
                // The ways of land that has just come are on their way, too.
                Assert.True(++waits < 20, $"No way leads from {Place} to {goal}.");
                Run(0.1f);
                continue;
            }

            Vector3 above = (Place + (Vector3.Normalize(way) * Stage)) with { Y = Sky };
            Assert.True(Physics.RayCast(above, -Vector3.UnitY, Sky * 2f, out CastHit ground, triggers: TriggerRule.Ignore));
            Put(ground.Point, goal);
        }

        return path;
    }

    /// <summary>Walks there, past whoever is met on the way, and goes in.</summary>
    private void WalkOnMap(string level)
    {
        GlobalMapCharacter walker = GlobalMapCharacter.Instance!;
        if (!walker.Entity.Get<NavigationAgent>()!.IsOnMesh)
        {
            Objects.FindFirst<NavigationSurface>()!.BuildNow();
            Run(0.6f);
        }

        GlobalMapEntryPoint place = Objects.FindAll<GlobalMapEntryPoint>().Find(
            place => place.Entity.Get<Teleport>()!.Transfer.Scene.SceneName == level)
            ?? throw new InvalidOperationException($"{level} is not on the map.");
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        bool IsNear() => Vector3.Distance(walker.Transform.Position, place.Transform.Position) < 2.5f;
        bool IsThere() => question.Interactable && IsNear();
        for (int i = 0, near = 0; i < 200 && !IsThere(); i++)
        {
            ModalWindow.Open.IfExists()?.NoButton.Click();
            if (question.Interactable)
            {
                Click("Stay on the road");
            }

            // Who stands before the place already is asked when he comes back to it.
            near = IsNear() || near > 4 ? (near + 1) % 12 : 0;
            bool isLeaving = near > 4;
            walker.GoTo(isLeaving ? new Vector3(-1.5f, 1f, -11f) : place.Transform.Position);
            Run(0.5f);
        }

        Assert.True(IsThere(), $"The walker doesn't get to {level}, but to {walker.Transform.Position}.");
        Click("Go in");
    }
}
