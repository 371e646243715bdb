/*
 * Fills one row of the book by copying the icon template once for each ingredient and each result.
 * RecipesPanel makes a new row for each recipe and calls Init on it once; Fill only adds icons, so
 * a second call would put more behind the first.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A recipe in the book: its name, what it takes, and what it gives.</summary>
public sealed class RecipeItem : Component
{
    [Authored] private Text recipeItemText = null!;
    [Authored] private RectTransform recipeIngredientsPanel = null!;
    [Authored] private RectTransform recipeResultsPanel = null!;
    [Authored] private Entity iconTemplate = null!;

    public void Init(Recipe recipe)
    {
        recipeItemText.Content = recipe.RecipeName;
        Fill(recipeIngredientsPanel, recipe.Ingredients, recipe);
        Fill(recipeResultsPanel, recipe.ResultingItems, recipe);
    }

    private void Fill(RectTransform panel, IEnumerable<Recipe.CraftItemInfo> items, Recipe recipe)
    {
        foreach (Recipe.CraftItemInfo item in items)
        {
            Entity icon = iconTemplate.Copy(panel.Entity);
            icon.SetActive(true);
            // Passed for both panels; the icon itself checks whether its item carries a chance.
            icon.Get<RecipeItemIcon>()!.Init(item, recipe.Type == Recipe.RecipeType.Assembly);
        }

        panel.Entity.Get<HorizontalLayout>().IfExists()?.Apply();
    }
}
