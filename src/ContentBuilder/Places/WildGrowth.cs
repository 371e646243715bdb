/*
 * Plants a place while it is being constructed: wood first, then undergrowth, then the thicket.
 * The undergrowth is thrown at random over the square within Near of the middle, and points that
 * are taken or fail their roll are dropped.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What grows where nobody has planned anything: wood, bushes and stones among the things, and a thicket round
/// all.
/// </summary>
internal sealed class WildGrowth : GrowthPlan
{
    public WildGrowth(Place place, int seed)
        : base(place, seed)
    {
        AddWood();
        AddUndergrowth();
        AddThicket();
    }

    protected override float GetWood(Vector2 place) => Place.IsTaken(place, 4f) ? 0f : base.GetWood(place);

    private void AddUndergrowth()
    {
        for (int i = 0; i < 3000; i++)
        {
            var place = new Vector2(Dice.Range(-Near, Near), Dice.Range(-Near, Near));
            float chance = Dice.Next(), wood = Place.GetCover(place.X, place.Y).Z;
            // One roll decides both whether something grows and what. Without wood the limit is
            // 0.12, which gives only stones and bushes; ferns need a roll from 0.3 up, so wood
            // above 0.45.
            if (Place.IsTaken(place) || chance > 0.12f + (0.4f * wood))
            {
                continue;
            }

            (string kind, float shadow) = chance < 0.05f ? (Dice.Pick("Rock1", "Rock2", "Rock3"), Growth.OfStone)
                : chance < 0.3f ? (Dice.Pick("Bush1", "Bush2", "Bush3"), Growth.OfBush) : ("Fern", 0f);
            All.Add(new Growth(kind, place, Dice.Range(0f, 360f), Dice.Range(0.4f, 1.1f), Dice.Range(0.85f, 1.12f), shadow));
        }
    }
}
