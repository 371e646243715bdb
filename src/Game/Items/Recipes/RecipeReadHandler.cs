using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the template of an item: who reads it finds recipes.</summary>
public sealed class RecipeReadHandler : Component, IReadHandler
{
    [Authored] private List<Recipe?> recipesToBeOpened = new();

    public void OnStartReading() => RecipesHolder.Open(recipesToBeOpened, this);
}
