/*
 * Plants the sawmill's land as it is constructed: wood and placed trees first, then undergrowth,
 * then the thicket by the road. AddUndergrowth rolls places and sends each to the reeds at the
 * shore or, if IsFree allows, to AddPlant, which chooses the kind. All steps share one Dice, so
 * changing one shifts what later ones roll.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Wood on the hills, stumps where they have cut, reeds at the pond.</summary>
internal sealed class SawmillGrowth : GrowthPlan
{
    public SawmillGrowth(Place sawmill)
        : base(sawmill, 37)
    {
        AddWood();
        AddPlacedTrees();
        AddUndergrowth();
        AddThicket(SawmillLand.RoadZ);
    }

    /// <summary>
    /// Thins the wood to at most 0.42 within 100 metres of the fire and 0.5 beyond. AddPlant asks
    /// SawmillLand directly and so works with the full value.
    /// </summary>
    protected override float GetWood(Vector2 place) =>
        SawmillLand.GetWood(place.X, place.Y) * (place.Length() < 100f ? 0.42f : 0.5f);

    private void AddPlacedTrees()
    {
        // The first nine stand inside the wall, where GetWood is 0; the other eleven, all of size
        // 1.4 or more, stand outside it.
        foreach ((float x, float z, string kind, float size) in (ReadOnlySpan<(float, float, string, float)>)
        [
            (6.6f, 7.4f, "Maple", 1.45f), (-13.5f, -13.6f, "Birch1", 1.1f), (-17f, 25.5f, "Pine3", 1.1f), (19f, 2f, "Pine1", 1.1f),
            (-27f, -15f, "Maple", 1.1f), (-39.5f, 6f, "Birch2", 1.1f), (19.5f, -11f, "Birch1", 1.1f), (-36f, 19.5f, "Maple", 1.1f),
            (1.6f, -18.5f, "Birch2", 1.1f), (-5f, 33f, "Pine3", 1.5f), (3f, 34f, "Pine1", 1.5f), (12f, 32f, "Pine2", 1.6f),
            (-14f, 35f, "Pine3", 1.6f), (-24f, 34f, "Pine1", 1.4f), (20f, 29f, "Pine3", 1.5f), (27f, 22f, "Pine2", 1.4f),
            (-36f, 31f, "Pine3", 1.5f), (-49f, 14f, "Pine3", 1.5f), (-48f, -4f, "Pine2", 1.4f), (30f, 6f, "Pine3", 1.4f),
        ])
        {
            AddTree(kind, new Vector2(x, z), size);
        }
    }

    private void AddUndergrowth()
    {
        for (int i = 0; i < 5200; i++)
        {
            var place = new Vector2(Dice.Range(-96f, 96f), Dice.Range(-80f, 90f));
            float chance = Dice.Next(), turn = Dice.Range(0f, 360f), size = Dice.Next(), shade = Dice.Range(0.88f, 1.1f);
            float toPond = SawmillLand.GetPondDistance(place);
            // Water and shore end here whether or not a reed grows, so nothing else is planted in
            // the pond. Reeds keep to a strip around the waterline, and west of x = -20.
            if (toPond < 1.4f)
            {
                if (toPond > -1.6f && chance < 0.5f && place.X < -20f)
                {
                    All.Add(new Growth("Reeds", place, turn, 0.7f + (size * 0.5f), shade));
                }
            }
            else if (IsFree(place))
            {
                AddPlant(place, chance, turn, size, shade);
            }
        }
    }

    private void AddPlant(Vector2 place, float chance, float turn, float size, float shade)
    {
        bool isInside = SawmillLand.IsInside(place);
        float wood = SawmillLand.GetWood(place.X, place.Y);
        // A low roll that fails any other test here falls through and becomes a stone.
        if (!isInside && wood < 0.25f && chance < 0.11f && SawmillLand.LogWall.DistanceTo(place) < 40f)
        {
            All.Add(new Growth(Dice.Pick("Stump1", "Stump2"), place, turn, 0.8f + (size * 0.5f), shade));
        }
        else if (chance < 0.16f)
        {
            float large = 0.2f + (size * size * (isInside ? 0.3f : 0.9f));
            All.Add(new Growth(Dice.Pick("Rock1", "Rock2", "Rock3"), place, turn, large, shade, Growth.OfStone));
        }
        else if (chance < (isInside ? 0.2f : 0.2f + (0.25f * wood)))
        {
            // Before the gate, brown ones would be taken for boars.
            string kind = Dice.Pick("Bush1", "Bush2", "Bush3");
            // Swapped after the pick, so the rolls that follow stay the same.
            All.Add(new Growth(kind == "Bush2" && !isInside && place.Y < -20f ? "Bush3" : kind, place, turn, 0.45f + (size * 0.6f), shade, Growth.OfBush));
        }
        else if (chance < 0.25f + (0.35f * wood))
        {
            All.Add(new Growth("Fern", place, turn, 0.6f + (size * 0.6f), shade));
        }
    }

    /// <summary>
    /// The limit on cover keeps plants off trodden earth, such as the boardwalks and the ground
    /// round the fire.
    /// </summary>
    private bool IsFree(Vector2 place) => SawmillLand.Drive.DistanceTo(place) > 3f && SawmillLand.LogWall.DistanceTo(place) > 1.2f
        && MathF.Abs(place.Y - SawmillLand.RoadZ) > 4f && !Place.IsTaken(place)
        && SawmillLand.GetCover(place.X, place.Y).X < 0.4f;
}
