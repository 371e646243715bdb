using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// What a workbench makes of some things: one of several results by chance, or, where things are taken apart, all of them.
/// </summary>
public sealed partial class Recipe : DataAsset
{
    private const string Folder = "Recipes";

    private static List<Recipe>? allRecipes;

    /// <summary>Saves have it.</summary>
    [Authored] private string recipeID = "";
    [Authored] private LocalizedStringBundle recipeName = new();
    [Authored] private LocalizedStringBundle recipeDescription = new();
    [Authored] private Sprite? recipeImage;
    [Authored] private RecipeType recipeType;
    [Authored] private List<CraftItemInfo> ingredients = new();
    [Authored] private List<ResutingCraftInfo> resultingItems = new();

    /// <summary>Never offered at a workbench.</summary>
    [Authored] private bool excludeFromCraftingList;

    public enum RecipeType
    {
        Assembly = 0,
        Disassembly = 1,
    }

    public static List<Recipe> AllRecipes
    {
        get
        {
            CheckRecipes();
            return allRecipes!;
        }
    }

    public string RecipeID => recipeID;

    public string RecipeName => recipeName;

    public string RecipeDescription => recipeDescription;

    public Sprite? RecipeImage => recipeImage;

    public RecipeType Type => recipeType;

    public List<CraftItemInfo> Ingredients => ingredients;

    public List<ResutingCraftInfo> ResultingItems => resultingItems;

    public bool ExcludeFromCraftingList => excludeFromCraftingList;

    /// <summary>Reads them all, unless that has been done.</summary>
    public static void CheckRecipes()
    {
        if (allRecipes is null || allRecipes.Exists(static recipe => recipe == null))
        {
            allRecipes = ResourcesLoader.LoadAll<Recipe>(Folder);
        }
    }

    public static Recipe? GetRecipeByID(string id) => AllRecipes.Find(recipe => recipe.recipeID == id);

    /// <summary>Whether there is enough of everything. Of each ingredient the first stack counts.</summary>
    public bool IsPossibleToCraft(List<BaseItem> items, RecipeType type)
    {
        return type == recipeType && ingredients.TrueForAll(
            wanted => items.Find(item => item.PickUpPath == wanted.PrefabName)?.Count >= wanted.Count);
    }

    /// <summary>Whether there is just what it takes and nothing else.</summary>
    public bool IsMatch(List<BaseItem> items, RecipeType type)
    {
        return type == recipeType && items.Count == ingredients.Count
            && ingredients.TrueForAll(wanted => CountUnits(items, wanted.PrefabName) == wanted.Count);
    }

    private static int CountUnits(List<BaseItem> items, string path)
    {
        return items.Where(item => item.PickUpPath == path).Sum(item => item.Count);
    }
}
