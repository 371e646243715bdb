using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// Something that happens once to one character: to the one of a <see cref="SceneObject"/>, or to whoever the machine belongs to.
/// Nothing happens to who isn't in the level.
/// </summary>
public abstract class CharacterAction : Action, IOnEnterHandler
{
    protected const string NotFound = "Character not found. Can't change behaviour";

    [Authored] private SceneObjectReference? npc;

    /// <summary>What the log says of whoever has no mind.</summary>
    protected virtual string NoMind => "There are no NPC";

    public void OnEnter(Transition? transition)
    {
        Entity? character = npc is null ? Owner!.OwnerObject : npc.Object;
        if (character == null)
        {
            return;
        }

        if (character.Get<BaseScript>() is { } mind)
        {
            Act(mind);
        }
        else
        {
            Log.Error($"{NoMind}: {character.Name}", this);
        }
    }

    protected abstract void Act(BaseScript mind);

    /// <summary>His life in peace. Who has none is an error.</summary>
    protected PeacefulBehaviour? FindPeace(BaseScript mind, string error = "There are no behaviour")
    {
        PeacefulBehaviour? peace = mind.Entity.Get<PeacefulBehaviour>();
        if (peace == null)
        {
            Log.Error($"{error}: {mind.Entity.Name}", this);
        }

        return peace;
    }
}
