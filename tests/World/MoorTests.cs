/*
 * Plays the moor level with its land coming and going by sectors, and checks that crates, lanterns
 * and the player end up where they should. The constructor travels there, so each test starts on
 * the moor in a game of its own. GoTo moves the player and lets the game run, Leave puts down a
 * lantern, and FindItems with the two Check methods compares what lies about with an earlier
 * record. A record has to be taken after things have settled, as the comparison allows only small
 * distances.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The moor as it is shipped, from the farm on.</summary>
public sealed class MoorTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public MoorTests()
    {
        _game.Begin();
        _game.Travel("Moor");
    }

    private static TerrainManager Land => TerrainManager.Instance!;

    /// <summary>
    /// Crates are carried to other sectors, things of the level are taken and others are left, while the land comes and goes
    /// behind the player. None may fall, get lost or take another's place.
    /// </summary>
    [Fact]
    public void What_was_moved_left_and_taken_is_still_so_after_a_save()
    {
        List<PositionSaver> crates = Objects.FindAll<PositionSaver>();
        PickUpItem[] taken = Objects.FindAll<PickUpItem>().Take(4).ToArray();
        Assert.Equal((10, 4), (crates.Count, taken.Length));
        var wanted = new Dictionary<string, Vector3>();
        for (int i = 0; i < 10; i++)
        {
            // Each time another sector, and the first one twice.
            var place = new Vector2((i % 3 * 250f) - 246f, (i / 3 % 3 * 250f) - 243f);
            GoTo(place);
            // Crate 9 comes back to the place of crate 0, as 9 % 3 and 9 / 3 % 3 are both 0. There
            // i / 9 * 3f is 3 instead of 0, so it stands three units beside the first one and not
            // in it.
            Vector3 spot = FindGround(place + new Vector2(2f, i / 9 * 3f));
            crates[i].Transform.SetPose(spot + new Vector3(0f, 0.05f, 0f), Quaternion.Identity);
            if (i < 6)
            {
                Leave(spot + new Vector3(0f, 0.95f, 0f)); // on the crate
            }

            _game.Run(1.5f);
            // The position is read after 1.5 seconds of settling, not copied from the spot it was
            // set to. Add throws on a name it already has, so the ten crates need ten different
            // names, by which Check finds them again.
            wanted.Add(crates[i].Entity.Name, crates[i].Transform.Position);
        }

        // A table goes with its sector, and what lies on it mustn't fall.
        GoTo(new Vector2(-52f, -16f));
        Vector3 table = Objects.FindByName("Table")!.Transform.Position;
        Leave(table + new Vector3(0f, 1f, 0f));
        _game.Run(1.5f);
        // The lantern was let go one unit above the table's origin. Had it dropped through, its
        // height would fail the first condition; had it rolled off, the height or the distance
        // would.
        Assert.Contains(FindItems(), place => place.Y > table.Y + 0.6f && Vector3.Distance(place, table) < 1.2f);

        foreach (PickUpItem item in taken)
        {
            Vector3 place = item.Transform.Position;
            GoTo(new Vector2(place.X, place.Z));
            item.OnUse(Player.Instance!);
            _game.Run(0.2f);
        }

        // Recorded only now, so the four taken items are missing from it and the seven lanterns
        // put down above are in it. An item that came back later would change the count in Check.
        Vector3[] items = FindItems();
        GoTo(new Vector2(60f, -350f));
        Check(wanted, items);

        ApplicationManager.Instance!.SaveGame(1);
        _game.Run(1f);
        // The crates are shifted after the save, so the next check can pass only with positions
        // that came from the save and not with those left in memory.
        crates.ForEach(crate => crate.Transform.Position += new Vector3(30f, 5f, 0f));
        ApplicationManager.TakeSlot(1);
        ApplicationManager.Instance.RestartSaveLevel();
        Assert.Equal("Moor", _game.Arrive());
        Check(wanted, items);
        // This is where crate 3 was put: column 0 gives -246 and row 1 gives 250 - 243 = 7. The
        // things are compared once more after the player has moved from where the save was made.
        GoTo(new Vector2(-246f, 7f));
        Check(wanted, items);
    }

    /// <summary>The table goes with its sector before the lantern gets there.</summary>
    [Fact]
    public void What_falls_as_its_sector_goes_still_comes_down_on_what_stood_there()
    {
        var camp = new Vector2(-52f, -16f);
        GoTo(camp);
        Vector3 table = Objects.FindByName("Table")!.Transform.Position;
        PickUpItem lantern = Leave(table + new Vector3(0.25f, 1.4f, 0f));
        _game.Run(0.1f);
        // The player is set down directly, because GoTo would let half a second pass and the
        // lantern could land on the table before the sector is removed.
        Player.Instance!.FPController.SetPosition(FindGround(new Vector2(60f, -350f)));
        Land.RemoveTerrain(Land.FindSector(table)!);
        World.Current.GetSystem<Arrivals>().Finish();
        _game.Run(2f);
        GoTo(camp);
        _game.Run(1.5f);
        // The height is measured from the table's position recorded before the sector went. A
        // lantern that had fallen to the ground meanwhile would lie below 0.6.
        Assert.InRange(lantern.Transform.Position.Y - table.Y, 0.6f, 1.1f);
    }

    /// <summary>Then another player comes, who has no place in the level yet.</summary>
    [Fact]
    public void Things_lie_where_they_lay_after_a_way_through_the_menu()
    {
        Vector3[] items = FindItems();
        ApplicationManager.Instance!.SaveGame(0);
        _game.Run(0.5f);
        ApplicationManager.LeaveForMenu();
        _game.Run(0.5f);
        _game.Click("Continue");
        Assert.Equal("Moor", _game.Arrive());
        Check(items);
    }

    /// <summary>On foot across a corner of four sectors, then by a leap over the whole moor.</summary>
    [Fact]
    public void There_is_always_land_round_the_player_and_never_all_of_it()
    {
        int most = 0;
        for (float way = -90f; way < 90f; way += 3f)
        {
            // The way leads from (-218, 38) to (-41, 215) in sixty steps and crosses the point
            // (-128, 128) halfway, at way 0.
            Player.Instance!.FPController.SetPosition(FindGround(new Vector2(-128f + way, 128f + way)));
            _game.Run(0.2f);
            Assert.All(FindRound(40f), place => Assert.True(Land.IsComplete(place), $"Nothing at {place} from {way}"));
            most = Math.Max(most, Land.Sectors.Count);
        }

        // Fewer than four would mean that the land round the corner was never there together; more
        // than five, that sectors passed on the way were kept.
        Assert.InRange(most, 4, 5);
        // The player stands at (-41, 215) after the last step, so a path to this goal has to cross
        // from one side of the corner to the opposite one.
        FindWay(FindGround(new Vector2(-176f, 76f)));
        GoTo(new Vector2(250f, -250f));
        Assert.True(Land.IsComplete(Player.Instance!.Transform.Position));
        _game.Run(3f);
        Assert.InRange(Land.Sectors.Count, 1, 4);
    }

    /// <summary>It goes over his head, and nothing else than its sides leads up.</summary>
    [Fact]
    public void Whoever_has_waded_into_the_deepest_pool_gets_out_again()
    {
        var pool = new Vector2(-252f, 38f);
        // On each side he starts 14 units from the middle and has eight seconds of walking to get
        // beyond 28. Height is left out of the distance, so climbing alone doesn't count as
        // getting out.
        foreach (Vector2 side in (Vector2[])[Vector2.UnitX, Vector2.UnitY, -Vector2.UnitX, -Vector2.UnitY])
        {
            _game.Put(FindGround(pool + (side * 14f)), FindGround(pool + (side * 40f)));
            _game.Hold(8f, Key.W);
            Vector3 place = Player.Instance!.Transform.Position;
            Assert.True(Vector2.Distance(new Vector2(place.X, place.Z), pool) > 28f, $"He got no farther than {place} towards {side}.");
        }
    }

    public void Dispose() => _game.Dispose();

    private static Vector3 FindGround(Vector2 place)
    {
        // The ray runs from height 90 down to -110 and looks at layer 0 only. A miss fails the
        // test here, so callers can rely on a real point. The Y of the flat vector is the Z of the
        // world.
        Assert.True(Physics.RayCast(new Vector3(place.X, 90f, place.Y), -Vector3.UnitY, 200f, out CastHit hit, LayerMask.Of(0)));
        return hit.Point;
    }

    private static IEnumerable<Vector3> FindRound(float reach)
    {
        Vector3 here = Player.Instance!.Transform.Position;
        return from x in new[] { -reach, 0f, reach } from z in new[] { -reach, 0f, reach } select here + new Vector3(x, 0f, z);
    }

    private static PickUpItem Leave(Vector3 place)
    {
        PickUpItem lantern = PickUpManager.Instance!.GetPickUp(Inventory.AllItems.First(known => known.PrefabName == "Lantern").Copy())!;
        lantern.Transform.Position = place;
        return lantern;
    }

    /// <summary>
    /// Sorted by X and then Z, because Check compares two such arrays pair by pair and the order of
    /// FindAll needn't be the same after loading.
    /// </summary>
    private static Vector3[] FindItems() => Objects.FindAll<PickUpItem>().Select(item => item.Transform.Position)
        .OrderBy(place => place.X).ThenBy(place => place.Z).ToArray();

    private static void Check(Dictionary<string, Vector3> crates, Vector3[] items)
    {
        foreach (PositionSaver crate in Objects.FindAll<PositionSaver>())
        {
            Assert.InRange(Vector3.Distance(crates[crate.Entity.Name], crate.Transform.Position), 0f, 0.1f);
        }

        Check(items);
    }

    private static void Check(Vector3[] items)
    {
        Vector3[] present = FindItems();
        Assert.Equal(items.Length, present.Length);
        // Zip stops at the shorter array, so the lengths have to be compared first or a lost item
        // could go unnoticed.
        Assert.All(items.Zip(present), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0f, 0.3f));
    }

    /// <summary>Over the seams.</summary>
    private void FindWay(Vector3 goal)
    {
        var path = new NavPath();
        Assert.True(_game.WaitForWays().FindPath(Player.Instance!.Transform.Position, goal, -1, path));
        Assert.Equal(PathStatus.Complete, path.Status);
    }

    private void GoTo(Vector2 place)
    {
        // Set slightly above the ground, then given half a second in which the player settles and
        // the land can follow him.
        Player.Instance!.FPController.SetPosition(FindGround(place) + new Vector3(0f, 0.05f, 0f));
        _game.Run(0.5f);
    }
}
