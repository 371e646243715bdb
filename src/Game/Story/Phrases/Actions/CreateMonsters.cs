using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Population;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// Brings creatures or people to a marked spot of the level: "send 4 Creatures/Wolf to farmGate counting killed". Of several
/// spots with the mark it is the first one that is neither near the player nor in his sight, and rather before him than behind
/// him, so that he sees them come. Those whom a quest sends belong to it, and lie where they died until it is done. What they
/// carry may be that of a container: "send Characters/Warden with Mapping/CampPack to gate".
/// </summary>
[Phrase("send {monsters} to {tag} [counting {variableToSetToHealth}]")]
[Phrase("send {monsters} with {key} to {tag} [counting {variableToSetToHealth}]")]
public sealed class CreateMonsters : Action, IOnEnterHandler
{
    [Authored] private List<Entity> monsters = new();
    [Authored] private IDKeyPair? key;
    [Authored, UsesName("tag")] private string tag = "";

    /// <summary>A number that grows, or a fact that becomes true, with each death.</summary>
    [Authored] private DatabaseVaribleReference variableToSetToHealth = new();

    public void OnEnter(Transition? transition)
    {
        Tag? spot = FindSpot();
        if (spot == null)
        {
            Log.Error("No position to create found", this);
            return;
        }

        monsters.ForEach(monster => Create(monster, spot.Transform));
    }

    /// <summary>Waits for the level's ways. While it begins, those of the last one may still be there.</summary>
    private static IEnumerator<Wait> SetOff(Entity monster)
    {
        const double Patience = 20d;
        const float Far = 2f;
        NavigationAgent agent = monster.Get<NavigationAgent>()!;
        NavigationSystem ways = monster.World.GetSystem<NavigationSystem>();
        for (double end = Time.Now + Patience; (ways.IsJoining || ways.GetMesh(agent.Kind) is null) && Time.Now < end;)
        {
            yield return Wait.NextFrame;
            if (agent == null)
            {
                yield break; // killed where it stood
            }
        }

        NavMesh? mesh = ways.GetMesh(agent.Kind);
        if (mesh is not null && mesh.FindNearest(monster.Transform.Position, Far, agent.AreaMask, out Vector3 place))
        {
            agent.Warp(place);
            agent.Destination = place;
        }
        else
        {
            Log.Error("Unable to sample position to create monster: it stands off the ways", monster);
        }

        monster.Get<NPCSaver>()!.StartAI();
    }

    private Tag? FindSpot()
    {
        const float Near = 30f, Ahead = 0.5f;
        Transform eyes = Player.Instance!.FPCamera.Transform;
        return Tag.GetAllByTag(tag).MinBy(spot =>
        {
            Vector3 place = spot.Transform.Position + Vector3.UnitY, way = place - eyes.Position;
            bool isAhead = Vector3.Dot(Vector3.Normalize(way), eyes.Forward) > Ahead;
            return (way.Length() < Near, !HiddenFromPlayer.IsHidden(place), !isAhead);
        });
    }

    /// <summary>Makes the creature at once, so that a game that is saved in this moment has it, too.</summary>
    private void Create(Entity template, Transform spot)
    {
        Vector2 aside = Chance.InCircle;
        Entity monster = template.Copy(spot.Position + new Vector3(aside.X, 0f, aside.Y), spot.Rotation);
        if (key != null)
        {
            monster.GetInChildren<Box>(includeInactive: true).IfExists()?.SetID(key);
        }

        QuestStateMachine? quest = Owner.IfExists() as QuestStateMachine;
        if (monster.TryGet(out AnimalHealth? animal))
        {
            animal.VariableToBeSet = variableToSetToHealth.IsSet ? variableToSetToHealth.Clone() : animal.VariableToBeSet;
            if (quest != null)
            {
                animal.SetDependentQuestID(quest);
            }
        }
        else if (monster.TryGet(out HealthScript? person))
        {
            person.Tie(quest, variableToSetToHealth);
        }
        else if (variableToSetToHealth.IsSet)
        {
            Log.Error("No health found for animal or npc", this);
        }

        monster.Get<NPCSaver>()!.StartRoutine(SetOff(monster));
    }
}
