using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Begins a talk, as a rule whatever the player holds in his hand.</summary>
[MenuLocation("Quest system/Dialogues/Force start dialogue")]
[Phrase("talk at once with {npc}")]
[Phrase("talk at once with {npc} unless armed", Sets = "ignoreWeapon: no")]
public sealed class ForceStartDialogue : Action, IOnEnterHandler
{
    [Authored] private SceneObjectReference npc = new();

    /// <summary>Else he complains about a weapon, and wants to be on good terms with the player.</summary>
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
