/*
 * Shows one item with its count and, if it has one, its chance. RecipeItem calls Init on each
 * fresh copy.
 */
using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A thing in a row of the recipe book.</summary>
public sealed class RecipeItemIcon : Component
{
    [Authored] private Image image = null!;

    /// <summary>Is there for what comes about by chance.</summary>
    [Authored] private RectTransform probabilityPanel = null!;
    [Authored] private Text probabilityText = null!;
    [Authored] private Text countText = null!;

    public Image Image => image;

    public void Init(Recipe.CraftItemInfo info, bool isAssemble)
    {
        countText.Content = info.Count.ToString(CultureInfo.InvariantCulture);
        image.Sprite = info.Image;
        // Null unless the recipe assembles and the item is a result with a chance; null hides the
        // panel below.
        float? chance = isAssemble && info is Recipe.ResutingCraftInfo result ? result.Probability : null;
        probabilityPanel.Entity.SetActive(chance is not null);
        if (chance is not null)
        {
            // Whole percents, halves to the even number: 0.125 becomes 12%, 0.375 becomes 38%.
            float percent = MathF.Round(100f * chance.Value, MidpointRounding.ToEven);
            probabilityText.Content = percent.ToString(CultureInfo.InvariantCulture) + "%";
        }
    }
}
