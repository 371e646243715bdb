/*
 * Fills the quarry with growth and loose stones as it is constructed. Trees come first, some at
 * fixed places; then undergrowth, rubble and gravel are scattered by rolling places, dropping
 * those that fail tests against QuarryLand, and adding the rest to All. The steps share one Dice,
 * so their order, and how many places each accepts, changes what later steps roll.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Wood behind the quarry's rim; in the pit only what has found a crack to grow in, and fallen stones.</summary>
internal sealed class QuarryGrowth : GrowthPlan
{
    public QuarryGrowth(Place quarry)
        : base(quarry, 23)
    {
        AddWood();
        // Placed by hand. The dead tree at (12, 22), for example, has a face distance of about
        // -3.7 before the noise, so it stands in the pit near the rock.
        foreach ((float x, float z, string kind, float size) in (System.ReadOnlySpan<(float, float, string, float)>)
        [
            (-17f, -33f, "Birch1", 1.2f), (-20f, -30f, "Birch2", 1f), (13f, -36f, "Pine2", 1.25f), (17f, -33f, "Pine1", 0.95f),
            (-33f, 7.5f, "Birch2", 0.8f), (-7.5f, 38.4f, "Birch1", 0.75f), (24f, 3f, "Birch1", 0.7f), (-13f, -47f, "Maple", 1.1f),
            (9f, -48f, "Oak", 1.1f), (33f, -20f, "Pine3", 1.2f), (-33f, -22f, "Pine3", 1.3f), (12f, 22f, "DeadTree", 0.7f),
            (-15f, -39f, "Pine1", 1.1f), (7f, -40f, "Birch2", 1.15f), (10.5f, -37f, "Birch1", 0.95f), (-12f, -32f, "Maple", 1f),
            (-24f, -43f, "Oak", 1.2f), (24f, -42f, "Pine3", 1.35f), (21f, -45f, "Pine1", 1.1f),
        ])
        {
            AddTree(kind, new Vector2(x, z), size);
        }

        AddUndergrowth();
        AddRubble();
        AddGravel();
        AddThicket(QuarryLand.RoadZ);
    }

    /// <summary>What has come down from the walls, and what has taken root on their ledges.</summary>
    private void AddRubble()
    {
        for (int i = 0; i < 340; i++)
        {
            bool isOnLedge = i % 4 == 0;
            // The first bench is level from 1.8 to 7.7 metres outward, so 3.4 to 5.2 keeps plants
            // clear of both its edges; the negative range lies before the lowest wall.
            float outward = isOnLedge ? Dice.Range(3.4f, 5.2f) : Dice.Range(-3.4f, -1.4f);
            Vector2 place = QuarryFaces.Find(Dice.Range(0f, System.MathF.Tau), outward);
            float turn = Dice.Range(0f, 360f), size = Dice.Next();
            float height = QuarryLand.GetHeight(place.X, place.Y);
            // The limit of 1.2 metres drops foot stones that land higher than about a quarter of
            // the way up the ramp; ledge plants are exempt, as their bench is at 5.
            if (QuarryLand.Drive.DistanceTo(place) < 3f || Place.IsTaken(place) || height < QuarryLand.PoolLevel
                || GetFlatness(place) < 0.75f || (!isOnLedge && height > 1.2f))
            {
                continue;
            }

            // Squaring the roll favours small stones: 0.5 gives a size of 0.31, where the plain
            // roll would give 0.5.
            All.Add(isOnLedge
                ? new Growth(Dice.Pick("Bush1", "Bush2", "Fern"), place, turn, 0.35f + (size * 0.5f), 1f, Growth.OfBush)
                : new Growth(Dice.Pick("Rock1", "Rock2", "Rock3"), place, turn, 0.12f + (size * size * 0.75f), 1.02f, Growth.OfStone));
        }
    }

    /// <summary>Chips from the cutters' work lie where nobody drives, in drifts.</summary>
    private void AddGravel()
    {
        for (int i = 0; i < 5200; i++)
        {
            var place = new Vector2(Dice.Range(-38f, 38f), Dice.Range(-48f, 34f));
            float turn = Dice.Range(0f, 360f), size = Dice.Range(0.6f, 1.3f);
            bool isDrift = Pattern.Fractal((place.X * 0.16f) + 71f, place.Y * 0.16f, 2) > 0.52f;
            // Testing stops at the first failure, so GetCover, which itself works out heights,
            // ruts and wood, runs only for places that passed the tests before it.
            if (isDrift && QuarryLand.GetFaceDistance(place) < 0f && GetFlatness(place) > 0.85f && QuarryLand.GetRuts(place) < 0.05f
                && QuarryLand.GetCover(place.X, place.Y).X > 0.6f && !Place.IsTaken(place, 0.2f)
                && QuarryLand.GetHeight(place.X, place.Y) > QuarryLand.PoolLevel)
            {
                All.Add(new Growth(Dice.Pick("Gravel1", "Gravel2"), place, turn, size, Dice.Range(0.92f, 1.1f)));
            }
        }
    }

    private void AddUndergrowth()
    {
        for (int i = 0; i < 2600; i++)
        {
            var place = new Vector2(Dice.Range(-70f, 70f), Dice.Range(-70f, 70f));
            float chance = Dice.Next(), turn = Dice.Range(0f, 360f), shade = Dice.Range(0.9f, 1.12f), size = Dice.Next();
            if (QuarryLand.Drive.DistanceTo(place) < 2.6f || System.MathF.Abs(place.Y - QuarryLand.RoadZ) < 4f
                || Place.IsTaken(place) || GetFlatness(place) < 0.8f
                || QuarryLand.GetHeight(place.X, place.Y) < QuarryLand.PoolLevel - 0.1f)
            {
                continue;
            }

            bool isInPit = QuarryLand.GetFaceDistance(place) < 0f;
            // One roll chooses the kind, by limits that add up. In the pit, stones end at 0.09 and
            // bushes at 0.12; outside at 0.06 and 0.28, with ferns up to 0.4 where the wood is
            // thick enough. A roll of 0.07 is thus a stone in the pit and a bush outside.
            if (chance < (isInPit ? 0.09f : 0.06f))
            {
                All.Add(new Growth(Dice.Pick("Rock1", "Rock2", "Rock3"), place, turn, 0.2f + (size * size * 0.9f),
                    shade * 1.12f, Growth.OfStone));
            }
            else if (chance < (isInPit ? 0.12f : 0.28f))
            {
                All.Add(new Growth(Dice.Pick("Bush1", "Bush2", "Bush3"), place, turn, 0.45f + (size * 0.6f), shade,
                    Growth.OfBush));
            }
            else if (chance < 0.4f && !isInPit && QuarryLand.GetWood(place.X, place.Y) > 0.3f)
            {
                All.Add(new Growth("Fern", place, turn, 0.6f + (size * 0.6f), shade));
            }
        }
    }
}
