using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>A quest in a list. It opens the description in the place of the whole <see cref="QuestsPage"/>.</summary>
public sealed class QuestPalmtopItem : Component
{
    [Authored] private Text questName = null!;

    private QuestsPage? questsPage;
    private string description = "";

    private QuestsPage QuestsPage
    {
        get => questsPage == null ? questsPage = Objects.FindFirst<QuestsPage>(includeInactive: true)! : questsPage;
    }

    public void Init(QuestStateMachine quest)
    {
        questName.Content = quest.QuestName;
        description = string.Join("\n\n", [quest.QuestDescription, .. quest.SubQuestParts]);
        Entity.Get<Button>()!.onClick.Add(ShowDescription);
    }

    public void OnDescriptionHide()
    {
        Objects.FindFirst<QuestDescriptionPanel>(includeInactive: true).IfExists()?.OnHide.Remove(OnDescriptionHide);
        QuestsPage.Entity.SetActive(true);
    }

    private void ShowDescription()
    {
        QuestDescriptionPanel panel = Objects.FindFirst<QuestDescriptionPanel>(includeInactive: true)!;
        panel.Show(questName.Content, description);
        panel.OnHide.Add(OnDescriptionHide);
        QuestsPage.Entity.SetActive(false);
    }
}
