/*
 * Plays one piece of work as a routine in real time. Show sets the title and starts Craft, which
 * halts the game clock, fills the panel of possible results and waits. Only then is a number
 * drawn, and FindResult turns it into the index that goes to the caller's callback; the list that
 * comes back is shown as the result. However Craft ends, it puts back the clock, clears IsAtWork
 * and hides the panel.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows a piece of work: first what may come of it, then what did. The game stands still meanwhile.</summary>
public sealed class CraftPanel : Component, IWorkScreen
{
    /// <summary>Tells that there is nothing to work with.</summary>
    [Authored] private Panel noItemsPanel = null!;
    [Authored] private Text title = null!;
    [Authored] private LocalizedStringBundle assembleTitle = new();
    [Authored] private LocalizedStringBundle disassembleTitle = new();
    [Authored] private LocalizedStringBundle trashTitle = new();

    /// <summary>Seconds in which a count could run up. Nobody asks for them yet: it is there at once.</summary>
    public float countShowSpeed = 0.4f;

    public GameEvent onBecomeVisible = new();
    public GameEvent onBecomeInvisible = new();
    /// <summary>
    /// Raised once the callback has returned and its items are on the screen, while the game still
    /// stands.
    /// </summary>
    public GameEvent onCrafted = new();

    /// <summary>{0} is the chance in percent.</summary>
    [Authored] private LocalizedStringBundle probabilityText = new();

    /// <summary>How long the possible results are shown, in real time.</summary>
    [Authored] private float delay = 5f;

    /// <summary>How long the result is shown.</summary>
    [Authored] private float delayAfterCraft = 3f;
    [Authored] private Entity possibleItemTemplate = null!;
    [Authored] private Entity craftedItemTemplate = null!;
    [Authored] private RectTransform possibleCraftsPanel = null!;
    [Authored] private RectTransform craftedItemsPanel = null!;
    [Authored] private CanvasGroup? group;

    /// <summary>Fills while one waits.</summary>
    [Authored] private Slider? work;

    /// <summary>While something is made no window may open or close.</summary>
    public static bool IsAtWork { get; private set; }

    private CanvasGroup Group => group == null ? group = Entity.Get<CanvasGroup>()! : group;

    public void Show(Recipe recipe, int count, int trashCount, Func<int, bool, List<Recipe.ResutingCraftInfo>> callback)
    {
        // Trash goes first: with a trash count given, the type of the recipe has no say in the
        // title.
        title.Content = trashCount != IWorkScreen.NoTrash ? trashTitle
            : recipe.Type == Recipe.RecipeType.Assembly ? assembleTitle : disassembleTitle;
        Group.Show(true);
        onBecomeVisible.Raise();
        StartRoutine(Craft(recipe, count, trashCount, callback));
    }

    public void ShowWarning() => noItemsPanel.Show();

    public void Hide(bool triggerEvent)
    {
        Disabler.SetState(Entity, false);
        Group.Show(false);
        if (triggerEvent)
        {
            // Left out at creation, when nothing was visible yet that could have gone away.
            onBecomeInvisible.Raise();
        }
    }

    /// <summary>The first result at which the chances so far reach the drawn number, or −1.</summary>
    internal static int FindResult(Recipe recipe, float drawn)
    {
        float sum = 0f;
        // The sum grows as the search goes down the list, so the order of results counts. With
        // chances 0.5 and 0.3, a draw of 0.6 passes 0.5 and stops at 0.8, index 1; a draw of 0.9
        // finds nothing and gives −1.
        return recipe.ResultingItems.FindIndex(result => drawn <= (sum += result.Probability));
    }

    protected override void OnCreated() => Hide(triggerEvent: false);

    private static void Clear(RectTransform panel)
    {
        for (int i = 0; i < panel.ChildCount; i++)
        {
            // Hidden at once, so that it isn't seen beside new tiles. The rising index counts on
            // destroyed children keeping their place during the loop.
            panel.GetChild(i).Entity.SetActive(false);
            Objects.Destroy(panel.GetChild(i).Entity);
        }
    }

    private IEnumerator<Wait> Craft(
        Recipe recipe, int count, int trashCount, Func<int, bool, List<Recipe.ResutingCraftInfo>> callback)
    {
        Disabler.SetState(Entity, true);
        Clear(craftedItemsPanel);
        // The scale found here is the one put back at the end, which need not be 1.
        float timeScale = Time.Scale;
        Time.Scale = 0f;
        IsAtWork = true;
        try
        {
            ShowPossible(recipe, count, trashCount);
            // Real time, as the game clock stands at scale 0 and would never end the wait. A delay
            // of 0 skips the loop, so nothing is divided by it.
            for (double begin = Time.RealNow; Time.RealNow < begin + delay;)
            {
                ShowWork((float)(Time.RealNow - begin) / delay);
                yield return Wait.NextFrame;
            }

            // The loop ends before its share reaches 1, so the bar is filled here.
            ShowWork(1f);
            // The callback must cope with −1, which it gets when no result was hit.
            List<Recipe.ResutingCraftInfo> made = callback(FindResult(recipe, Chance.Between(0f, 1f)), true);
            Clear(possibleCraftsPanel);
            made.ForEach(item => AddItem(item, null, craftedItemTemplate, craftedItemsPanel, trashCount));
            onCrafted.Raise();
            yield return Wait.RealSeconds(delayAfterCraft);
        }
        finally
        {
            // Runs too when the callback throws, or the game would stay halted. The flag and the
            // clock come before Hide, so that listeners of onBecomeInvisible find the game running
            // again.
            IsAtWork = false;
            Time.Scale = timeScale;
            Hide(triggerEvent: true);
        }
    }

    private void ShowWork(float share)
    {
        if (work != null)
        {
            work.Value = share;
        }
    }

    private void ShowPossible(Recipe recipe, int count, int trashCount)
    {
        Clear(possibleCraftsPanel);
        // Taking apart without trash lists the ingredients, with no chances; all else lists the
        // results with theirs. Counts are for the whole order: 2 a piece, made 3 times, shows 6.
        if (recipe.Type == Recipe.RecipeType.Disassembly && trashCount == IWorkScreen.NoTrash)
        {
            recipe.Ingredients.ForEach(
                item => AddItem(item, null, possibleItemTemplate, possibleCraftsPanel, item.Count * count));
            return;
        }

        recipe.ResultingItems.ForEach(
            item => AddItem(item, item.Probability, possibleItemTemplate, possibleCraftsPanel, item.Count * count));
    }

    /// <summary>A count of −1 is that of the item.</summary>
    private void AddItem(Recipe.CraftItemInfo item, float? chance, Entity template, RectTransform parent, int count)
    {
        Entity tile = template.Copy(parent.Entity);
        tile.SetActive(true);
        CraftItemIcon view = tile.Get<CraftItemIcon>()!;
        view.Icon.Sprite = item.Image;
        view.CountText.Content = (count == IWorkScreen.NoTrash ? item.Count : count).ToString(CultureInfo.InvariantCulture);
        if (view.ProbabilityText == null)
        {
            return;
        }

        // A tile without a chance hides the text; the 0 written below is then not seen. Halves go
        // to the even number: 0.125 shows as 12.
        view.ProbabilityText.Entity.SetActive(chance is not null);
        view.ProbabilityText.Content = string.Format(
            CultureInfo.InvariantCulture, probabilityText, MathF.Round(100f * (chance ?? 0f), MidpointRounding.ToEven));
    }
}
