using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Trees for a whole ground in rows, each shifted against the next. Half of the places stay empty, so that nobody sees the rows.
/// Who plants them leaves out where no wood is wanted.
/// </summary>
internal sealed class ForestMaker(Dice dice, params string[] trees)
{
    /// <summary>So many rows and trees in a row; the radius is that of the room for each tree.</summary>
    public IEnumerable<Growth> Plant(int amount, float radius)
    {
        const float RowWidth = 1.866f;
        for (int row = -(amount / 2); row <= amount / 2; row++)
        {
            for (int i = -(amount / 2); i <= amount / 2; i++)
            {
                if (dice.Next() <= 0.5f)
                {
                    var place = new Vector2((row % 2 == 0 ? i : i + 0.5f) * 2f * radius, row * RowWidth * radius);
                    yield return new Growth(dice.Pick<string>(trees), place, dice.Range(0f, 360f), dice.Range(1f, 1.5f),
                        dice.Vary(0.18f));
                }
            }
        }
    }
}
