using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Recipes that a workbench offers together, and a page of the recipe book.</summary>
public sealed class RecipeGroup : DataAsset
{
    public const string Folder = "Recipes/Groups";

    [Authored] private List<Recipe> availableRecipes = new();
    [Authored] private LocalizedStringBundle groupName = new();

    /// <summary>Whether the book has a page for it.</summary>
    [Authored] private bool addToTheList = true;

    public string GroupName => groupName;

    public bool ShouldAddToTheList => addToTheList;

    public bool HasItem(Recipe recipe) => availableRecipes.Contains(recipe);

    public List<Recipe> GetPossibleRecipes(List<BaseItem> items, Recipe.RecipeType type)
    {
        return availableRecipes.FindAll(recipe => recipe.IsPossibleToCraft(items, type));
    }

    /// <summary>The one for which there is just what it takes, or none.</summary>
    public Recipe? GetRecipeFor(List<BaseItem> items, Recipe.RecipeType type)
    {
        return availableRecipes.Find(recipe => recipe.IsMatch(items, type));
    }

    public Recipe? GetRandomRecipe()
    {
        return availableRecipes.Count == 0 ? null : availableRecipes[Chance.Below(availableRecipes.Count)];
    }
}
