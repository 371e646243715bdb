using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Begins a talk whatever the player holds in his hand.</summary>
[Phrase("talk at once with {npc}")]
public sealed class ForceStartDialogue : Action, IOnEnterHandler
{
    [Authored] private SceneObjectReference npc = new();
    [Authored] private bool ignoreWeapon = true;

    public void OnEnter(Transition? transition)
    {
        if (npc.Object.IfExists() is not { } character)
        {
            Log.Error("There are no such NPC", this);
        }
        else if (character.GetInChildren<NPC>() is { } talker)
        {
            talker.OnUse(Player.Instance!, ignoreWeapon);
        }
        else
        {
            Log.Error("This NPC doesn't contain base script", this);
        }
    }
}
