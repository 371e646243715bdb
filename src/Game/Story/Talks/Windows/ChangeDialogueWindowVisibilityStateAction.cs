/*
 * Lets a state show or hide a window: Initialize finds the owner's variable that names the class,
 * and OnEnter passes that class on with the visibility a subclass decides.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Shows or hides the window of a class.</summary>
public abstract class ChangeDialogueWindowVisibilityStateAction
    : DialogueStatementAction, IInitializableStateMachineObject, IOnEnterHandler
{
    [Authored] private DialogueWindowTypeReferenceVariable? dialogueWindowType;

    /// <summary>
    /// Asked at each enter, so the answer may change between two.
    /// </summary>
    protected abstract bool SetsVisible { get; }

    public void Initialize()
    {
        dialogueWindowType = Owner!.Find<DialogueWindowTypeReferenceVariable>(static _ => true);
    }

    public void OnEnter(Transition? transition)
    {
        Log.Debug("WORLD_MACHINE Showing window", this);
        // Without a variable or a resolved type, no window changes.
        if (dialogueWindowType == null || dialogueWindowType.Reference.Type is not { } type)
        {
            Log.Error("No window type to show", this);
            return;
        }

        WindowHelher.ChangeState(SetsVisible, type);
    }
}
