using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// Something that happens once to one character: to the one of a <see cref="SceneObject"/>, or to whoever the machine belongs to.
/// Nothing happens to who isn't in the level.
/// </summary>
public abstract class CharacterAction : Action, IOnEnterHandler
{
    [Authored] private SceneObjectReference? npc;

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
            Log.Error($"'{character.Name}' has no mind, so there is nothing that it could do", this);
        }
    }

    protected abstract void Act(BaseScript mind);

    /// <summary>His life in peace. Who has none is an error.</summary>
    protected PeacefulBehaviour? FindPeace(BaseScript mind)
    {
        PeacefulBehaviour? peace = mind.Entity.Get<PeacefulBehaviour>();
        if (peace == null)
        {
            Log.Error($"'{mind.Entity.Name}' has no peaceful behaviour", this);
        }

        return peace;
    }
}
