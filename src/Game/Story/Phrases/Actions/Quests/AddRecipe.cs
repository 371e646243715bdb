/*
 * Opens the authored recipe in the first RecipesHolder found when the node is entered. If the
 * recipe or the holder is missing, it does nothing and logs nothing.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>The player learns how something is made.</summary>
[MenuLocation("Player/Add recipe")]
[Phrase("teach {recipeToAdd}")]
public sealed class AddRecipe : Action, IOnEnterHandler
{
    [Authored] private Recipe? recipeToAdd;

    public void OnEnter(Transition? transition)
    {
        RecipesHolder? book = Objects.FindFirst<RecipesHolder>();
        if (recipeToAdd != null && book != null)
        {
            book.OpenRecipe(recipeToAdd);
        }
    }
}
