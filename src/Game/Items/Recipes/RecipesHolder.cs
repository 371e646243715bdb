using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The recipes that the player has found, in the order in which he did.</summary>
public sealed class RecipesHolder : SavedComponent<RecipesHolder.RecipesData>
{
    /// <summary>He knows them from the start.</summary>
    [Authored] private List<Recipe> recipesToAddOnStart = new();

    private RecipesData data = new();

    public int RecipesCount => data.foudRecipes.Count;

    protected override string StateKey => "Recipes";

    /// <summary>Has the player find some recipes.</summary>
    public static void Open(List<Recipe?> recipes, Component finder)
    {
        RecipesHolder? book = Objects.FindFirst<RecipesHolder>();
        if (book == null)
        {
            Log.Error("Can't open recipe. RecipeHolder not found", finder);
            return;
        }

        foreach (Recipe? recipe in recipes)
        {
            if (recipe == null)
            {
                Log.Warning("Empty recipe found.", finder);
                continue;
            }

            book.OpenRecipe(recipe);
        }
    }

    public void OpenRecipe(Recipe recipe)
    {
        if (!HasRecipe(recipe))
        {
            data.foudRecipes.Add(recipe.RecipeID);
        }
    }

    public bool HasRecipe(Recipe recipe) => data.foudRecipes.Contains(recipe.RecipeID);

    /// <summary>None for one that the game no longer has.</summary>
    public Recipe? GetRecipe(int index) => Recipe.GetRecipeByID(data.foudRecipes[index]);

    protected override RecipesData Capture() => data;

    protected override void Restore(RecipesData state)
    {
        data = state;
        OpenFirst();
    }

    protected override void BeginAnew() => OpenFirst();

    private void OpenFirst() => recipesToAddOnStart.ForEach(OpenRecipe);

    public sealed class RecipesData
    {
        public List<string> foudRecipes = new();
    }
}
