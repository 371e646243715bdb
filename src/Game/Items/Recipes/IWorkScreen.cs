using System;
using System.Collections.Generic;

namespace Emberwold;

/// <summary>Shows a piece of work at a bench.</summary>
public interface IWorkScreen
{
    /// <summary>In place of a number of things that are turned into scrap.</summary>
    const int NoTrash = -1;

    /// <summary>
    /// The work itself is the callback's: it gets the drawn result's place in the list, −1 for none, and gives what was made.
    /// </summary>
    void Show(Recipe recipe, int count, int trashCount, Func<int, bool, List<Recipe.ResutingCraftInfo>> callback);

    /// <summary>Tells that there is nothing to work with.</summary>
    void ShowWarning();
}
