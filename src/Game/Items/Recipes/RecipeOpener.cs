/*
 * When it starts, hooks into the interactable on its own entity, so that each interaction adds the
 * listed recipes to the player's RecipesHolder; without an interactable nothing is hooked.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Interactables;

namespace Emberwold;

/// <summary>Beside an <see cref="InteractableObject"/>: who uses it finds recipes.</summary>
public sealed class RecipeOpener : Component
{
    [Authored] private List<Recipe?> recipesToBeOpened = new();

    public void OpenRecipes() => RecipesHolder.Open(recipesToBeOpened, this);

    protected override void OnStarted() => Entity.Get<InteractableObject>().IfExists()?.OnInteraction.Add(OpenRecipes);
}
