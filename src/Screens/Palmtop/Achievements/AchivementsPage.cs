/*
 * Rebuilds its rows whenever the page is enabled. The old copies are destroyed, List gathers the
 * defaults and what the player's quests add, and each entry gets a copy of the hidden template,
 * which AchivementPanel.Init fills. Without a PlayerQuestsHolder only the defaults are shown.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>Lists what can be achieved, as it stands when the page opens; quests add to it.</summary>
public sealed class AchivementsPage : Component
{
    [Authored] private Entity achivementTemplate = null!;
    [Authored] private List<AchivementData> defaultAchievements = new();

    private readonly List<Entity> rows = new();

    protected override void OnEnabled()
    {
        achivementTemplate.SetActive(false);
        rows.ForEach(static row => Objects.Destroy(row));
        rows.Clear();
        foreach (AchivementData achievement in List().Where(static achievement => achievement != null))
        {
            Entity row = achivementTemplate.Copy(achivementTemplate.Parent);
            row.Transform.LocalScale = Vector3.One;
            // A copy of the hidden template has to be turned on, and before Init, which may hide
            // the row again.
            row.SetActive(true);
            row.Get<AchivementPanel>()?.Init(achievement);
            rows.Add(row);
        }
    }

    private IEnumerable<AchivementData> List()
    {
        // A new list, so that the quests' entries don't pile up in the authored one with each
        // opening.
        var list = new List<AchivementData>(defaultAchievements);
        PlayerQuestsHolder? quests = PlayerQuestsHolder.Instance;
        if (quests != null)
        {
            for (int i = 0; i < quests.ActiveQuestsCount; i++)
            {
                list.AddRange(quests.GetActiveQuest(i).Quest.AchivementData);
            }

            for (int i = 0; i < quests.CompletedQuestsCount; i++)
            {
                // Active quests add all of theirs, completed ones only what is marked for it.
                list.AddRange(quests.GetCompletedQuest(i).AchivementData.Where(static one => one.AddForCompletedQuest));
            }
        }

        return list;
    }
}
