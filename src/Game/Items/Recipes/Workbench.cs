using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A container in which things are put together and taken apart. Its window offers what that allows.</summary>
public class Workbench : Box
{
    public static readonly GameEvent onWorkbanchOpened = new();
    public static readonly GameEvent onWorkbanchClosed = new();

    [Authored] private List<RecipeGroup> recipeGroups = new();

    /// <summary>Its window has opened.</summary>
    public static GameEvent OnWorkbanchOpened => onWorkbanchOpened;

    public static GameEvent OnWorkbanchClosed => onWorkbanchClosed;

    public override void Close()
    {
        base.Close();
        onWorkbanchClosed.Raise();
    }

    public List<Recipe> GetPossibleCrafts(Recipe.RecipeType type)
    {
        var possible = new List<Recipe>();
        recipeGroups.ForEach(group => possible.AddRange(group.GetPossibleRecipes(Items, type)));
        return possible;
    }

    /// <summary>How many times there is enough of everything.</summary>
    public int GetPossibleCraftCount(Recipe recipe)
    {
        int possible = int.MaxValue;
        foreach (Recipe.CraftItemInfo wanted in recipe.Ingredients)
        {
            int held = 0;
            foreach (BaseItem item in Items)
            {
                held += item.PickUpPath == wanted.PrefabName ? GetUnits(item) : 0;
            }

            possible = Math.Min(possible, held / wanted.Count);
        }

        return possible;
    }

    /// <summary>Shows the work, and does it to the things on the bench.</summary>
    public virtual void TryCreate(Recipe? recipe, int count)
    {
        if (recipe == null)
        {
            Log.Error("Recipe not found", this);
            return;
        }

        if (Objects.FindFirst<IWorkScreen>() is not { } screen)
        {
            return;
        }

        if (Items.Count == 0)
        {
            screen.ShowWarning();
            return;
        }

        screen.Show(recipe, count, IWorkScreen.NoTrash, (index, create) => Craft(recipe, count, index, create));
    }

    /// <summary>
    /// All or nothing: the ingredients only go if they are there and something comes of them. The index is that of the result
    /// that was drawn.
    /// </summary>
    internal List<Recipe.ResutingCraftInfo> Craft(Recipe recipe, int count, int index, bool create)
    {
        List<Recipe.ResutingCraftInfo> results = recipe.Type == Recipe.RecipeType.Disassembly ? recipe.ResultingItems
            : index >= 0 && index < recipe.ResultingItems.Count ? [recipe.ResultingItems[index]] : [];
        if (results.Count == 0 || GetPossibleCraftCount(recipe) < count)
        {
            return [];
        }

        results = results.ConvertAll(result => result.Times(count));
        recipe.Ingredients.ForEach(ingredient => TakeUnits(ingredient.PrefabName, ingredient.Count * count));
        if (create)
        {
            results.ForEach(result => Put(result.Item, result.Count));
        }

        TellChange();
        return results;
    }

    protected override void OnOpened() => onWorkbanchOpened.Raise();

    private static int GetUnits(BaseItem item) => item.IsStackable ? item.Count : 1;

    private void TakeUnits(string path, int count)
    {
        foreach (BaseItem item in Items.FindAll(item => item.PickUpPath == path))
        {
            int taken = Math.Min(count, GetUnits(item));
            count -= taken;
            if (taken < GetUnits(item))
            {
                item.Count -= taken;
                continue;
            }

            Items.RemoveAll(held => ReferenceEquals(held, item));
            KeepFittings(item);
        }
    }

    /// <summary>What was loaded into a weapon or fitted to it stays on the bench.</summary>
    private void KeepFittings(BaseItem item)
    {
        if (item is WeaponItem { Ammo.Count: > 0 } weapon)
        {
            Join(weapon.Unload()!);
        }

        item.Attachments?.AttachedItems.ForEach(device => Join(device));
    }

    private void Put(BaseItem? template, int count)
    {
        if (template is null)
        {
            return;
        }

        for (int made = 0; made < count; made += template.IsStackable ? count : 1)
        {
            Join(template.Copy(template.IsStackable ? count : 1));
        }
    }
}
