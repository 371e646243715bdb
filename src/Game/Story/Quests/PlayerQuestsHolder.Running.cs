using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <content>
/// Steps quests and the layers that watch the world. Both stand still with the game's time, so also during a talk, and while the
/// player sleeps: hours of that pass between two steps, and nobody would read what quests say meanwhile.
/// </content>
public sealed partial class PlayerQuestsHolder
{
    /// <summary>So many copies are stepped before the loop waits.</summary>
    private const int StepsAtATime = 10;

    [Authored] private float questUpdateDelay = 0.5f;

    private List<LayerReference> deactivatedLayers = new();
    private List<TickLayer>? tickLayers;
    private HashSet<StateMachine>? tickStateMachines;
    private bool isAsleep;

    /// <summary>Those that watch the world in copies of their own, made when they are first asked for.</summary>
    public IReadOnlyList<TickLayer> TickLayers => tickLayers ??= MakeTickLayers();

    public bool IsTickQuestStateMachine(StateMachine? copy) => copy != null && tickStateMachines?.Contains(copy) == true;

    /// <summary>Whether the layer was switched off for good.</summary>
    public bool IsLayerLocked(TickLayer layer)
    {
        return layer.Owner is QuestStateMachine && deactivatedLayers.Exists(off =>
            off.LayerName == layer.LayerName && off.QuestId == ((QuestStateMachine)layer.Owner).QuestId);
    }

    public void DisableTickLayer(TickLayer layer)
    {
        if (layer.Owner is QuestStateMachine)
        {
            deactivatedLayers.Add(new LayerReference(((QuestStateMachine)layer.Owner).QuestId, layer.LayerName));
            tickLayers?.RemoveAll(IsLayerLocked);
        }
    }

    private void FallAsleep() => isAsleep = true;

    private void WakeUp() => isAsleep = false;

    private static void Step<T>(T stepped, System.Action<T> step, StateMachine? quest)
    {
        try
        {
            step(stepped);
        }
        catch (Exception error)
        {
            Log.Exception(error, quest);
        }
    }

    private IEnumerator<Wait> UpdateQuests()
    {
        Wait delay = Wait.Seconds(questUpdateDelay);
        while (true)
        {
            yield return delay;
            if (isAsleep || SceneLoadManager.Instance.LevelLoading || !savedLayers.IsLoaded || !savedQuests.IsLoaded)
            {
                continue;
            }

            // Steps start and end quests and switch layers off, so both lists are read anew each time.
            for (int i = 0; i < TickLayers.Count; i++)
            {
                Step(TickLayers[i], static layer => layer.UpdateLayer(), TickLayers[i].Owner);
            }

            int stepped = 0;
            for (int i = 0; i < activeQuests.Count; i++)
            {
                (QuestStateMachine quest, QuestStateMachine copy) = activeQuests[i];
                if (!quest.ShouldUpdateOnTheScene(World.Current.Scenes.Active))
                {
                    continue;
                }

                Step(copy, static copy => copy.Update(), quest);
                stepped++;
                if (stepped % StepsAtATime == 0)
                {
                    yield return delay;
                }
            }
        }
    }

    private List<TickLayer> MakeTickLayers()
    {
        tickStateMachines = new HashSet<StateMachine>();
        foreach (QuestStateMachine quest in QuestHolderSerializedData.AvailableQuests)
        {
            if (quest.FindAll<TickLayer>().Any(layer => !IsLayerLocked(layer)))
            {
                tickStateMachines.Add(quest.Clone(Entity));
            }
        }

        return [.. tickStateMachines.SelectMany(static copy => copy.FindAll<TickLayer>()).Where(layer => !IsLayerLocked(layer))];
    }

    /// <summary>Removes the copies; they begin anew when they are next asked for.</summary>
    private void ClearTickLayers()
    {
        foreach (StateMachine copy in tickStateMachines ?? [])
        {
            copy.Delete();
        }

        tickStateMachines = null;
        tickLayers = null;
    }
}
