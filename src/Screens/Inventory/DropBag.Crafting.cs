/*
 * Adds crafting to the container window: it offers the recipes that the open workbench can carry
 * out and hands the chosen one back to it with a count. Workbench events switch the layout and the
 * craft button, and Refresh then leads, through the weight callback, to UpdateDropdown. That fills
 * the list and passes the choice to UpdateSettings, which sets the recipe and the slider that
 * OnCreate reads. With a plain container in m_Box these updates end early.
 */
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The same window at a workbench: what can be made of the things in it, and how many times.</content>
public sealed partial class DropBag
{
    [Authored] private Button? craftButton;

    /// <summary>What can be made of the things in the window.</summary>
    [Authored] private Dropdown dropdown = null!;

    /// <summary>Is there at a workbench only.</summary>
    [Authored] private Entity craftingRoot = null!;
    [Authored] private RectTransform scrollZone = null!;
    [Authored] private Slider countSlider = null!;
    [Authored] private Text countText = null!;
    [Authored] private CanvasGroup countGroup = null!;

    // Where the things lie in a plain container and at a workbench.
    [Authored] private RectTransform normalPosition = null!;
    [Authored] private RectTransform craftPosition = null!;

    private readonly List<Recipe> offered = new();
    /// <summary>
    /// Outlives the bench: with a plain container the updates return before touching it, so the
    /// next bench can have the same recipe chosen again.
    /// </summary>
    private Recipe? selectedRecipe;

    public Recipe? SelectedRecipe => selectedRecipe;

    private void BindCrafting()
    {
        craftButton.IfExists()?.onClick.Add(OnCreate);
        countSlider.onChanged.Add(ShowCount);
        dropdown.onChanged.Add(UpdateSettings);
        dropdown.Entity.SetActive(false);
        ShowCraftButton(false);
    }

    private void ShowCount(float count) => countText.Content = count.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Needs Open to have set m_Box, as Refresh reads it. Open also puts back the plain layout, so
    /// this has to come after it.
    /// </summary>
    private void OnWorkbenchOpened()
    {
        ShowCraftButton(true);
        craftingRoot.SetActive(true);
        SetAccordingToRect(craftPosition);
        Refresh();
    }

    private void OnWorkbenchClosed() => ShowCraftButton(false);

    private void ShowCraftButton(bool isShown) => craftButton.IfExists()?.Entity.Get<CanvasGroup>()!.Show(isShown);

    private void LayOutPlainly()
    {
        craftingRoot.SetActive(false);
        SetAccordingToRect(normalPosition);
    }

    private void SetAccordingToRect(RectTransform rect)
    {
        scrollZone.Pivot = rect.Pivot;
        scrollZone.AnchorMax = rect.AnchorMax;
        scrollZone.AnchorMin = rect.AnchorMin;
        scrollZone.SizeDelta = rect.SizeDelta;
        scrollZone.AnchoredPosition = rect.AnchoredPosition;
    }

    /// <summary>Offers anew what can be made. The recipe stays chosen as long as it is among that.</summary>
    private void UpdateDropdown()
    {
        var bench = m_Box as Workbench;
        if (bench == null)
        {
            return;
        }

        // Kept first, because setting the dropdown's value can run UpdateSettings, which
        // overwrites selectedRecipe.
        Recipe? former = selectedRecipe;
        FindOffers(bench);
        dropdown.Clear();
        offered.ForEach(recipe => dropdown.Add(recipe.RecipeName, recipe.RecipeImage));
        dropdown.Entity.SetActive(offered.Count > 0);
        int place = former == null ? -1 : offered.IndexOf(former);
        // With B chosen, offers A, B, C that shrink to B, C give place 0. Were B gone, -1 would
        // become 0, the first offer.
        dropdown.Value = place < 0 ? 0 : place;
        // Called directly too, since the slider must follow new contents even where the place
        // stays the same.
        UpdateSettings(dropdown.Value);
    }

    private void FindOffers(Workbench bench)
    {
        RecipesHolder? book = Objects.FindFirst<RecipesHolder>();
        offered.Clear();
        offered.AddRange(bench.GetPossibleCrafts(Recipe.RecipeType.Assembly));
        offered.AddRange(bench.GetPossibleCrafts(Recipe.RecipeType.Disassembly));
        // Without a RecipesHolder nothing is offered.
        offered.RemoveAll(recipe => recipe.ExcludeFromCraftingList || book == null || !book.HasRecipe(recipe));
    }

    private void UpdateSettings(int selected)
    {
        var bench = m_Box as Workbench;
        if (bench == null)
        {
            return;
        }

        selectedRecipe = selected >= 0 && selected < offered.Count ? offered[selected] : null;
        int possible = selectedRecipe == null ? 0 : bench.GetPossibleCraftCount(selectedRecipe);
        // None possible gives a faded, locked slider, one gives a locked slider at full strength,
        // three give a free one up to 3. The count starts again at 1 after each update.
        countSlider.Max = possible;
        countSlider.Value = 1f;
        ShowCount(countSlider.Value);
        countGroup.Interactable = possible > 1;
        countGroup.Alpha = possible < 1 ? 0.5f : 1f;
    }

    private void OnCreate()
    {
        var bench = m_Box as Workbench;
        if (bench == null)
        {
            Log.Error("You only can create items on the workbanches", this);
        }
        else if (selectedRecipe != null)
        {
            bench.TryCreate(selectedRecipe, (int)countSlider.Value);
        }
        else
        {
            Objects.FindFirst<CraftPanel>().IfExists()?.ShowWarning();
        }
    }
}
