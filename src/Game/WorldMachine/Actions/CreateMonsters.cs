using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// Brings creatures or people to a marked spot of the level: "send 4 Creatures/Wolf to farmGate counting killed". Of several
/// spots with the mark it is the first one that isn't near the player. Those whom a quest sends belong to it, and lie where they
/// died until it is done.
/// </summary>
[Phrase("send {monsters} to {tag} [counting {variableToSetToHealth}]")]
public sealed class CreateMonsters : Action, IOnEnterHandler
{
    [Authored] private List<Entity> monsters = new();
    [Authored] private string tag = "";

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

        spot.StartRoutine(Create(spot.Transform));
    }

    private static NavMesh? FindWays(Entity template, Transform spot)
    {
        return spot.Entity.World.GetSystem<NavigationSystem>().GetMesh(template.Get<NavigationAgent>()!.Kind);
    }

    /// <summary>Who arrives in the level just then may be there before its ways are, and find those of the last one.</summary>
    private IEnumerator<Wait> Create(Transform spot)
    {
        const double Patience = 20d;
        foreach (Entity monster in monsters)
        {
            NavigationSystem ways = spot.Entity.World.GetSystem<NavigationSystem>();
            for (double end = Time.Now + Patience; (ways.IsJoining || FindWays(monster, spot) is null) && Time.Now < end;)
            {
                yield return Wait.NextFrame;
            }

            Create(monster, spot);
        }
    }

    private Tag? FindSpot()
    {
        const float Near = 38f;
        Vector3 player = Player.Instance!.Transform.Position;
        IReadOnlyList<Tag> spots = Tag.GetAllByTag(tag);
        foreach (Tag spot in spots)
        {
            if (Vector3.DistanceSquared(spot.Transform.Position, player) > Near * Near)
            {
                return spot;
            }
        }

        return spots.Count == 0 ? null : spots[0];
    }

    private void Create(Entity template, Transform spot)
    {
        const float Aside = 1f, OffTheWays = 1f;
        Vector2 aside = Chance.InCircle * Aside;
        Vector3 place = spot.Position + new Vector3(aside.X, 0f, aside.Y);
        NavigationAgent walker = template.Get<NavigationAgent>()!;
        NavMesh? mesh = FindWays(template, spot);
        if (mesh is null || !mesh.FindNearest(place, Aside + OffTheWays, walker.AreaMask, out place))
        {
            Log.Error("Unable to sample position to create monster", this);
            return;
        }

        Entity monster = template.Copy(place, spot.Rotation);
        NavigationAgent agent = monster.Get<NavigationAgent>()!;
        agent.Warp(place);
        agent.Destination = place;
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

        monster.Get<NPCSaver>()!.StartAI();
    }
}
