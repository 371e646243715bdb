/*
 * Fills the list All once, while the object is constructed, and has no other output. The wood and
 * the thicket come from the base class, steered by the two overrides here; the other passes are
 * written out below and take their distances and heights from FarmLand. All passes draw from the
 * one Dice seeded with 11, so their order and the number of draws in each decide where everything
 * later ends up.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Strews trees, bushes and stones over the land, thickest in the woods, with a few trees set by hand for the view.
/// </summary>
internal sealed class FarmGrowth : GrowthPlan
{
    public FarmGrowth(Place farm)
        : base(farm, 11)
    {
        AddWood();
        AddPlacedTrees();
        AddUndergrowth();
        AddReeds();
        AddWheat();
        // The road's z makes the thicket set boulders instead of bushes where the land's edge lies
        // within 6 of it, from z -102 to -90.
        AddThicket(FarmLand.RoadZ);
    }

    /// <summary>
    /// AddWood keeps a try with this chance. Full wood gives 0.3 near the farm, rising to 0.6
    /// between z 45 and 60, and 0.5 from 100 outwards.
    /// </summary>
    protected override float GetWood(Vector2 place) => FarmLand.GetWood(place.X, place.Y)
        * (place.Length() < 100f ? 0.3f + (0.3f * Tones.Smooth(45f, 60f, place.Y)) : 0.5f);

    protected override bool IsMeadow(Vector2 place) => FarmLand.GetMeadow(place.X, place.Y) > 0.5f;

    private void AddPlacedTrees()
    {
        foreach ((float x, float z, string kind, float size) in (ReadOnlySpan<(float, float, string, float)>)
        [
            (23.5f, 27f, "Oak", 1.35f), (-13f, 12f, "Birch1", 1.15f), (-15f, 14.5f, "Birch2", 1f), (8.5f, -9f, "Pine1", 1.2f),
            (11f, -7f, "Pine2", 0.95f),
            (-12f, -9f, "Maple", 1.2f), (24f, 39f, "Pine2", 1.3f), (1f, 44f, "Maple", 1.1f), (-14f, -22f, "Pine3", 1.2f),
            (8f, -27f, "Birch2", 1.1f),
            (-19f, 22f, "DeadTree", 1.1f), (2.6f, 36f, "Oak", 1.5f), (20f, 42f, "Pine3", 1.4f), (16f, 44f, "Pine1", 1.5f),
            (7f, 46f, "Pine3", 1.5f),
            (27f, 33f, "Birch1", 1.3f), (11f, 50f, "Pine2", 1.3f), (23f, 48f, "Pine3", 1.6f), (-18f, -2f, "Pine2", 1.25f),
            (-21f, -5f, "Pine1", 1.05f),
            (-14f, -78f, "Oak", 1.2f), (-2f, -80f, "Birch1", 1.1f),
        ])
        {
            // These skip the tests for wood and slope, but AddTree still draws shade and turn, so
            // one more entry shifts all that is strewn afterwards.
            AddTree(kind, new Vector2(x, z), size);
        }
    }

    private void AddUndergrowth()
    {
        for (int i = 0; i < 5000; i++)
        {
            var place = new Vector2(Dice.Range(-Near, Near), Dice.Range(-Near, Near));
            if (!IsFree(place))
            {
                continue;
            }

            // One chance picks the kind by bands. Without wood, bushes take 0.1 to 0.2 and ferns
            // go up to 0.25; in full wood these bounds are 0.45 and 0.6. What lies between the
            // ferns and 0.993 stays empty.
            float wood = FarmLand.GetWood(place.X, place.Y), chance = Dice.Next(), turn = Dice.Range(0f, 360f),
                shade = Dice.Range(0.85f, 1.12f);
            if (chance < 0.1f)
            {
                bool isHuge = chance < 0.015f;
                var rock = new Growth(Dice.Pick("Rock1", "Rock2", "Rock3"), place, turn,
                    Dice.Range(0.25f, 0.9f) * (isHuge ? 1.8f : 1f), shade, Growth.OfStone);
                // Huge stones reach a size of 1.62, so they need a wider margin than IsFree has
                // tested.
                if (!isHuge || !Place.IsTaken(place, margin: 4f))
                {
                    All.Add(rock);
                }
            }
            else if (chance < 0.2f + (0.25f * wood))
            {
                All.Add(new Growth(Dice.Pick("Bush1", "Bush2", "Bush3"), place, turn, Dice.Range(0.5f, 1.15f), shade,
                    Growth.OfBush));
            }
            else if (chance < 0.25f + (0.35f * wood))
            {
                All.Add(new Growth("Fern", place, turn, Dice.Range(0.6f, 1.2f), shade));
            }
            else if (chance > 0.993f)
            {
                All.Add(new Growth("Log", place, turn, Dice.Range(0.8f, 1.2f), shade));
            }
        }
    }

    private bool IsFree(Vector2 place)
    {
        // The field's distance is 0 inside it, which keeps undergrowth out of the wheat. Near the
        // pond a place must lie above -1.3.
        return FarmLand.GetTrailDistance(place) > 2.3f && Vector2.Distance(place, FarmLand.House) > 10f
            && Vector2.Distance(place, FarmLand.Fire) > 4.5f
            && Vector2.Distance(place, FarmLand.Lookout) > 5f && FarmLand.GetFieldDistance(place) > 1f
            && MathF.Abs(place.Y - FarmLand.RoadZ) > 4f
            && (Vector2.Distance(place, FarmLand.Pond) > 34f || FarmLand.GetHeight(place.X, place.Y) > FarmLand.PondLevel - 0.2f)
            && !Place.IsTaken(place);
    }

    /// <summary>The eastern half of the field still stands; the rest has been cut.</summary>
    private void AddWheat()
    {
        (Vector2 low, Vector2 high) = (FarmLand.FieldLow + new Vector2(FarmLand.Furrow, 1.5f),
            FarmLand.FieldHigh - new Vector2(1f, 1.5f));
        // Rows start one furrow in, at x 22.5, and so fall where GetCover's ploughed earth is
        // weakest. Changing the step alone would part them from the furrows.
        for (float x = low.X; x < high.X; x += FarmLand.Furrow)
        {
            for (float z = low.Y; z < high.Y; z += 1.1f)
            {
                // The noise lets the edge of the cut part wander with z, between about x 34 and
                // 39.
                bool isCut = x + (Pattern.Value(z * 0.3f, 7f) * 5f) < 39f;
                if (Dice.Next() < (isCut ? 0.35f : 0.93f))
                {
                    var place = new Vector2(x + Dice.Range(-0.15f, 0.15f), z + Dice.Range(-0.2f, 0.2f));
                    All.Add(new Growth("Wheat", place, Dice.Range(-14f, 14f),
                        isCut ? Dice.Range(0.3f, 0.4f) : Dice.Range(0.85f, 1.15f), Dice.Range(0.88f, 1.08f)));
                }
            }
        }
    }

    private void AddReeds()
    {
        for (int i = 0; i < 240; i++)
        {
            Vector2 place = FarmLand.Pond + On(Dice.Range(0f, MathF.Tau), Dice.Range(14f, 24f));
            float height = FarmLand.GetHeight(place.X, place.Y) - FarmLand.PondLevel;
            // Only the shore passes, from 0.35 below the water to 0.5 above it; other tries are
            // dropped, so fewer than 240 may stand.
            if (height is > -0.35f and < 0.5f)
            {
                bool isStone = Dice.Below(4) == 0;
                All.Add(new Growth(isStone ? Dice.Pick("Rock1", "Rock2", "Rock3") : "Reeds", place,
                    Dice.Range(0f, 360f), Dice.Range(0.7f, 1.2f), Dice.Range(0.85f, 1.1f), isStone ? Growth.OfStone : 0f));
            }
        }
    }
}
