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

    public override void OnUse(Player player)
    {
        base.OnUse(player);
        if (DropBag.Instance.IfExists() is { isActive: true } window && window.Box == this)
        {
            onWorkbanchOpened.Raise();
        }
    }

    public override void Close()
    {
        base.Close();
        onWorkbanchClosed.Raise();
    }

    public List<Recipe> GetPossibleCrafts(CellHolder holder, Recipe.RecipeType type)
    {
        var possible = new List<Recipe>();
        recipeGroups.ForEach(group => possible.AddRange(group.GetPossibleRecipes(holder.Icons, type)));
        return possible;
    }

    /// <summary>How many times there is enough of everything.</summary>
    public int GetPossibleCraftCount(CellHolder holder, Recipe recipe)
    {
        int possible = int.MaxValue;
        foreach (Recipe.CraftItemInfo wanted in recipe.Ingredients)
        {
            int held = 0;
            foreach (IconItem icon in holder.Icons)
            {
                held += icon.Item.PickUpPath == wanted.PrefabName ? GetUnits(icon.Item) : 0;
            }

            possible = Math.Min(possible, held / wanted.Count);
        }

        return possible;
    }

    /// <summary>Shows the work, and does it to the things of a grid. Afterwards somebody may be told.</summary>
    public virtual void TryCreate(CellHolder holder, Recipe? recipe, int count, Action? onComplete)
    {
        if (recipe == null)
        {
            Log.Error("Recipe not found", this);
            return;
        }

        if (Objects.FindFirst<CraftPanel>().IfExists() is not { } panel)
        {
            return;
        }

        if (holder.Icons.Count == 0)
        {
            panel.ShowWarning();
            return;
        }

        panel.Show(recipe, count, CraftPanel.NoTrash, (index, create) => Craft(holder, recipe, count, index, create), onComplete);
    }

    /// <summary>
    /// All or nothing: the ingredients only go if they are there and something comes of them. The index is that of the result
    /// that was drawn.
    /// </summary>
    internal List<Recipe.ResutingCraftInfo> Craft(CellHolder holder, Recipe recipe, int count, int index, bool create)
    {
        List<Recipe.ResutingCraftInfo> results = recipe.Type == Recipe.RecipeType.Disassembly ? recipe.ResultingItems
            : index >= 0 && index < recipe.ResultingItems.Count ? [recipe.ResultingItems[index]] : [];
        if (results.Count == 0 || GetPossibleCraftCount(holder, recipe) < count)
        {
            return [];
        }

        results = results.ConvertAll(result => result.Times(count));
        recipe.Ingredients.ForEach(ingredient => Take(holder, ingredient.PrefabName, ingredient.Count * count));
        if (create)
        {
            results.ForEach(result => Put(holder, result.Item, result.Count));
        }

        holder.RecalculateWeight();
        return results;
    }

    private static int GetUnits(BaseItem item) => item.IsStackable ? item.Count : 1;

    private static void Take(CellHolder holder, string path, int count)
    {
        foreach (IconItem icon in holder.Icons.FindAll(icon => icon.Item.PickUpPath == path))
        {
            int taken = Math.Min(count, GetUnits(icon.Item));
            count -= taken;
            if (taken == 0)
            {
                continue;
            }

            if (icon.Item.IsStackable && taken < icon.Item.Count)
            {
                icon.Item.Count -= taken;
                continue;
            }

            holder.ReleaseIcon(icon);
            icon.Spend();
            KeepFittings(holder, icon.Item);
        }
    }

    /// <summary>What was loaded into a weapon or fitted to it stays on the bench.</summary>
    private static void KeepFittings(CellHolder holder, BaseItem item)
    {
        if (item is WeaponItem { Ammo.Count: > 0 } weapon)
        {
            holder.CreateItem(weapon.Unload()!, countWeight: false);
        }

        item.Attachments?.AttachedItems.ForEach(device => holder.CreateItem(device, countWeight: false));
    }

    private static void Put(CellHolder holder, BaseItem? template, int count)
    {
        if (template is null)
        {
            return;
        }

        for (int made = 0; made < count; made += template.IsStackable ? count : 1)
        {
            holder.CreateItem(template.Copy(template.IsStackable ? count : 1), countWeight: false);
        }
    }
}
