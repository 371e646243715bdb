/*
 * Checks which hiding place a CoverFinderScript chooses, from placed nodes or from walls it finds
 * itself. The constructor sets up the enemy, a post and the searcher, with the search for walls
 * switched off; tests that need it switch it on. MakeWall and MakeCover build the scene before a
 * frame is run, and FindCover is called after that. The walls lie along z, so a single number
 * tells each place.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The enemy stands at 0 and the one who looks for cover 30 m along z. All low walls lie across that line.</summary>
public sealed class CoverTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly Entity _enemy = new("Enemy") { Transform = { Position = new Vector3(0f, 1.15f, 0f) } };
    private readonly Entity _post = new("Post") { Transform = { Position = new Vector3(0f, 0f, 35f) } };
    private readonly CoverFinderScript _finder;

    public CoverTests()
    {
        new Entity("Register").Add<ControllerScript>();
        var person = new Entity("He") { Transform = { Position = new Vector3(0f, 0f, 30f) } };
        _finder = person.Add<CoverFinderScript>();
        // Otherwise a wall could be chosen where a test expects a node, or none.
        _finder.shouldUseDynamicCover = false;
    }

    /// <summary>Of the covers at these distances from the enemy, that at one is taken. Occupied ones are negative.</summary>
    [Theory]
    [InlineData(new[] { 25f, 33f }, false, 33f)]
    [InlineData(new[] { 25f, -33f }, false, 25f)]
    [InlineData(new[] { 5f, 45f }, false, 45f)]
    [InlineData(new[] { 5f, -33f }, false, 5f)]
    [InlineData(new[] { 14f, 45f }, true, 45f)]
    [InlineData(new[] { 14f }, true, null)]
    public void He_takes_the_nearest_free_cover_at_a_good_distance(float[] places, bool hasPost, float? expected)
    {
        foreach (float place in places)
        {
            // The sign only marks a cover as occupied; the place is the number without it.
            MakeCover(MathF.Abs(place)).occupied = place < 0f;
        }

        _test.Run();
        CoverData cover = _finder.FindCover(_enemy.Transform, hasPost ? _post.Transform : null);
        Assert.Equal(expected, cover.coverNodeScript == null ? null : cover.hidingPosition.Z);
    }

    [Fact]
    public void A_cover_is_good_against_one_side_only()
    {
        CoverNodeScript cover = MakeCover(20f);
        _test.Run();
        Assert.True(cover.ValidCoverCheck(_enemy.Transform.Position) && cover.CheckForSafety(_enemy.Transform.Position));
        // Seen from behind, the wall at 19.2 is on the wrong side of him.
        Assert.False(cover.CheckForSafety(new Vector3(0f, 1.15f, 40f)));
        // From the side the wall covers nothing either.
        Assert.False(cover.CheckForSafety(new Vector3(15f, 1.15f, 20f)));

        // He could hide behind that, but not fire.
        MakeWall(18f, 3f);
        // The new wall is 3 m high and stands between them: it hides him, but also blocks his own
        // line to the enemy.
        Assert.False(cover.ValidCoverCheck(_enemy.Transform.Position));
    }

    [Fact]
    public void Without_covers_a_wall_will_do_but_not_for_two()
    {
        MakeWall(27f, 1f);
        _finder.shouldUseDynamicCover = true;
        _test.Run();
        CoverData cover = _finder.FindCover(_enemy.Transform);
        Assert.True(cover is { foundCover: true, isDynamicCover: true });
        // The wall's far face is at 27.25, so he hides just behind it, on the side turned away
        // from the enemy.
        Assert.InRange(cover.hidingPosition.Z, 27f, 29f);

        // With the only place entered as taken, a second search must come back empty.
        ControllerScript.CurrentController!.AddACoverSpot(cover.hidingPosition);
        Assert.False(_finder.FindCover(_enemy.Transform).foundCover);
    }

    /// <summary>Only every second corner of the ground is tried, so a single search may miss the nearest place.</summary>
    [Fact]
    public void Along_the_walkable_ground_he_takes_the_first_place_or_if_told_so_the_nearest()
    {
        Yard.Box("Ground", new Vector3(0f, -0.5f, 20f), new Vector3(60f, 1f, 60f));
        MakeWall(18f, 1f);
        MakeWall(22f, 1f);
        MakeWall(26f, 1f);
        // The surface is built after the walls, so that they are left out of the walkable ground.
        new Entity("Ways").Add<NavigationSurface>().BuildNow();
        _finder.Entity.Add<NavigationAgent>();
        _finder.Entity.Add<NavmeshInterface>().Initialize(_finder.Entity);
        _finder.shouldUseDynamicCover = true;
        _finder.dynamicCoverSelectionMode = CoverFinderScript.DynamicCoverMethods.NavmeshScan;
        _test.Run();
        (float First, float Nearest) sum = default;
        // One seed could favour either way of searching, so the distances of 20 are added up.
        for (int seed = 0; seed < 20; seed++)
        {
            float first = FindDistance(seed, useFirst: true), nearest = FindDistance(seed, useFirst: false);
            // Both searches start from the same seed, so the one for the nearest place must not
            // end farther away than the one that stops at the first.
            Assert.InRange(nearest, 0f, first + 0.01f);
            sum = (sum.First + first, sum.Nearest + nearest);
        }

        // Over all seeds, looking for the nearest has to save at least a fifth of the distance.
        Assert.InRange(sum.Nearest, 0f, sum.First * 0.8f);
    }

    [Fact]
    public void A_post_is_no_cover()
    {
        // At 0.14 m this wall is too narrow to hide a person; the others are 2 m wide.
        MakeWall(27f, 1f, 0.14f);
        _finder.shouldUseDynamicCover = true;
        _test.Run();
        Assert.False(_finder.FindCover(_enemy.Transform).foundCover);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Seeding before each search gives both ways the same random numbers. A search that finds
    /// nothing counts as infinitely far, so it fails the comparison if the other found a place.
    /// </summary>
    private float FindDistance(int seed, bool useFirst)
    {
        Chance.Seed(seed);
        _finder.useFirstDynamicCoverFound = useFirst;
        CoverData cover = _finder.FindCover(_enemy.Transform);
        return cover.foundCover ? Vector3.Distance(cover.hidingPosition, _finder.Transform.Position) : float.PositiveInfinity;
    }

    /// <summary>
    /// The centre is at half the height, so the wall stands on the ground at 0; it is 0.5 m thick.
    /// </summary>
    private static void MakeWall(float z, float height, float width = 2f) =>
        Yard.Box("Wall", new Vector3(0f, height * 0.5f, z), new Vector3(width, height, 0.5f));

    /// <summary>A low wall, and a node behind it.</summary>
    private static CoverNodeScript MakeCover(float z)
    {
        // The wall is 0.8 m nearer to the enemy than the node, which leaves 0.55 m between its
        // face and the node.
        MakeWall(z - 0.8f, 1f);
        return new Entity("Cover") { Transform = { Position = new Vector3(0f, 0.5f, z) } }.Add<CoverNodeScript>();
    }
}
