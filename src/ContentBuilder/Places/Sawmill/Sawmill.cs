/*
 * Builds the settlement on the ground that SawmillLand describes: heights and cover come straight
 * from there, plants from SawmillGrowth, and Build sets water, log wall, road and boardwalks along
 * its points and trails.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The settlement behind its log wall: homes, market and mill round a fire, and all that its people sit on.</summary>
internal sealed class Sawmill : Place
{
    public override Vector2 EdgeLow => new(-84f, -72f);

    public override Vector2 EdgeHigh => new(76f, 70f);

    /// <summary>
    /// SawmillGrowth picks stumps by these names, so both must change together.
    /// </summary>
    public override string OwnPlants => """

            { name: "Stump1", mesh: "Models/Stump1", hiddenFrom: 60, shadowUpTo: 20, trunkRadius: 0.3, trunkHeight: 0.4 },
            { name: "Stump2", mesh: "Models/Stump2", hiddenFrom: 60, shadowUpTo: 20, trunkRadius: 0.3, trunkHeight: 0.4 },
        """;

    protected override Dictionary<string, Vector2> Spots => new() { ["Fire"] = SawmillLand.Fire };

    public override float GetHeight(float x, float z) => SawmillLand.GetHeight(x, z);

    public override Vector3 GetCover(float x, float z) => SawmillLand.GetCover(x, z);

    protected override GrowthPlan Grow() => new SawmillGrowth(this);

    protected override void Build(ContentOutput output)
    {
        // Covers x from -41 to 23 and z from -25 to 27, roughly the log wall's extent; it is not
        // derived from LogWall and must follow it by hand.
        Template.Has("BuiltUpArea", "center: [-9, 6, 1], size: [64, 16, 52]");
        AddWater(output, "MillPond", SawmillLand.Pond, SawmillLand.PondLevel, 0f, 6f, 9f, 11f, 13f, 15f, 17f, 20f);
        foreach ((float x, float z, float yaw) in (ReadOnlySpan<(float, float, float)>)[(-22f, 8f, 20f), (-28f, 17f, 70f), (-28.5f, 8f, 130f)])
        {
            // Set at the water's level, because the ground here is the pond's bed.
            Add("Props/FloatingLogs", new Vector3(x, SawmillLand.PondLevel, z), yaw);
        }

        for (int i = 0; i < SawmillLand.Puddles.Length; i++)
        {
            Vector2 puddle = SawmillLand.Puddles[i];
            // The hollow is a cone 2 metres in radius, so water 0.088 above its bottom meets level
            // ground 1.1 metres out.
            float level = Stand(puddle.X, puddle.Y).Y + (SawmillLand.PuddleDepth * 0.55f);
            AddWater(output, $"Puddle{i + 1}", puddle, level, 0f, 0.5f, 0.9f, 1.2f, 1.5f);
        }

        AddThings();
        AddLogWall(SawmillLand.LogWall.Walk(LogWalls.Length - 0.1f));
        AddRoad(6f, SawmillLand.RoadZ, 8);
        foreach (Trail way in SawmillLand.Boardwalks)
        {
            List<Vector2> places = way.Walk(2.1f);
            for (int i = 0; i < places.Count; i++)
            {
                // The last board has no next one and takes its direction from the one before, so a
                // way must yield at least two places.
                Vector2 along = i + 1 < places.Count ? places[i + 1] - places[i] : places[i] - places[i - 1];
                Add("Props/Boardwalk", Stand(places[i].X, places[i].Y), MathF.Atan2(along.X, along.Y) * 180f / MathF.PI);
            }
        }
    }

    /// <summary>Its pieces stand upright, each on the lower one of its two ends.</summary>
    private void AddLogWall(List<Vector2> posts)
    {
        // The last post is not joined to the first, which leaves the gate open.
        for (int i = 0; i + 1 < posts.Count; i++)
        {
            Vector3 start = Stand(posts[i].X, posts[i].Y), to = Stand(posts[i + 1].X, posts[i + 1].Y), way = to - start;
            // Yaw is 0 for a piece running east, whereas a boardwalk's is 0 running north.
            Add(Pattern.Hash(i, 5) < 0.5f ? "Props/LogWall1" : "Props/LogWall2", start with { Y = MathF.Min(start.Y, to.Y) + 0.05f },
                MathF.Atan2(-way.Z, way.X) * 180f / MathF.PI);
        }
    }
}
