using System.Collections.Generic;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>The pages of the recipe book: one for each group, with the recipes that the player has found.</summary>
public sealed class RecipesPanel : Component
{
    private const float ChosenAlpha = 1f;
    private const float OtherAlpha = 0.6f;
    private const float FadeLength = 0.25f;

    [Authored] private Entity recipeItemTemplate = null!;

    /// <summary>That of a row, in units of the screen. Nobody asks for it yet: a row is as high as its template.</summary>
    public float recipeHeight = 120f;

    /// <summary>A tab, which is copied for each group.</summary>
    [Authored] private Entity groupElement = null!;

    /// <summary>Is there while the page is empty.</summary>
    [Authored] private Entity noItemPanel = null!;

    private readonly List<(Text Label, RecipeGroup Group)> tabs = new();
    private readonly ReactiveProperty<RecipeGroup?> selected = new(null);

    public void Select(RecipeGroup? group)
    {
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).Entity.SetActive(false);
            Objects.Destroy(Transform.GetChild(i).Entity);
        }

        bool isEmpty = true;
        RecipesHolder? book = Objects.FindFirst<RecipesHolder>();
        for (int i = 0; group != null && book != null && i < book.RecipesCount; i++)
        {
            Recipe? recipe = book.GetRecipe(i);
            if (recipe == null || !group.HasItem(recipe))
            {
                continue;
            }

            Entity row = recipeItemTemplate.Copy(Entity);
            row.SetActive(true);
            row.Get<RecipeItem>()!.Init(recipe);
            isEmpty = false;
        }

        noItemPanel.SetActive(isEmpty);
    }

    /// <summary>Sets the height of the page.</summary>
    public void ChangeSize(float size) => ((RectTransform)Transform).Height = size;

    protected override void OnStarted()
    {
        List<RecipeGroup> groups = ResourcesLoader.LoadAll<RecipeGroup>(RecipeGroup.Folder)
            .FindAll(static group => group.ShouldAddToTheList);
        selected.Value = groups.Count > 0 ? groups[0] : null;
        groups.ForEach(AddTab);
        groupElement.SetActive(false);
        selected.Subscribe(Select);
        Workbench.OnWorkbanchOpened.Add(Refresh);
    }

    protected override void OnRemoved()
    {
        Workbench.OnWorkbanchOpened.Remove(Refresh);
        selected.Dispose();
    }

    /// <summary>Fills the list anew: the player may have found recipes since, or chosen another language.</summary>
    private void Refresh()
    {
        tabs.ForEach(static tab => tab.Label.Content = tab.Group.GroupName);
        Select(selected.Value);
    }

    private void AddTab(RecipeGroup group)
    {
        Entity tab = groupElement.Copy(groupElement.Transform.Parent!.Entity);
        tab.SetActive(true);
        Text label = tab.GetInChildren<Text>()!;
        label.Content = group.GroupName;
        tabs.Add((label, group));
        tab.Get<Button>()!.onClick.Add(() => selected.Value = group);
        selected.Subscribe(chosen => label.FadeAlpha(chosen == group ? ChosenAlpha : OtherAlpha, FadeLength, inRealTime: true));
    }
}
