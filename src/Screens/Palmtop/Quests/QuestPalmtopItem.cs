using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>A quest in a list. It opens the description in the place of the whole <see cref="QuestsPage"/>.</summary>
public sealed class QuestPalmtopItem : Component
{
    [Authored] private Text questName = null!;

    private string description = "";

    /// <summary>Of the same palmtop: the former one may still be there, closed.</summary>
    private QuestsPage QuestsPage => Transform.Root.Entity.GetInChildren<QuestsPage>(includeInactive: true)!;

    private QuestDescriptionPanel Panel => Transform.Root.Entity.GetInChildren<QuestDescriptionPanel>(includeInactive: true)!;

    /// <summary>Back to the list, where keys and gamepad are then at this quest again.</summary>
    private Button Way => Panel.Entity.GetInChildren<PalmtopCloseButton>()!.Entity.Get<Button>()!;

    public void Init(QuestStateMachine quest)
    {
        questName.Content = quest.QuestName;
        description = string.Join("\n\n", [quest.QuestDescription, .. quest.SubQuestParts]);
        Entity.Get<Button>()!.onClick.Add(ShowDescription);
    }

    public void OnDescriptionHide()
    {
        Panel.OnHide.Remove(OnDescriptionHide);
        QuestsPage.Entity.SetActive(true);
        if (Way.IsFocused)
        {
            Entity.Get<Button>()!.InheritFocus();
        }
    }

    private void ShowDescription()
    {
        Panel.Show(questName.Content, description);
        Panel.OnHide.Add(OnDescriptionHide);
        QuestsPage.Entity.SetActive(false);
        Way.InheritFocus();
    }
}
