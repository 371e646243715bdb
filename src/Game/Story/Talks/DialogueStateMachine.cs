using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// A talk. Whoever it belongs to makes a copy when the talk starts, says in which window it happens, writes the names of both
/// into it, and steps it every frame until the window has finished.
/// </summary>
public sealed class DialogueStateMachine : StateMachine, IFileAsset
{
    private DialogueTextStatement? defaultStatementAuthor;
    private DialogueTextStatement? defaultVariantAuthor;

    public static new AssetKind FileKind { get; } = new(MachineFiles.LoadMachine, MachineFiles.Talk);

    /// <summary>The name of its file. Saves have it.</summary>
    public string DialogueID { get; internal set; } = "";

    /// <summary>Where the running copy shows what is said.</summary>
    public DialogueWindow? SelectedWindow { get; set; }

    /// <summary>How often the player has looked through goods in the middle of it.</summary>
    [field: RunTimeOnly]
    public int Trades { get; set; }

    /// <summary>The name of whoever the talk belongs to.</summary>
    public DialogueTextStatement? DefaultStatementAuthor => defaultStatementAuthor;

    /// <summary>The name of the player.</summary>
    public DialogueTextStatement? DefaultVariantAuthor => defaultVariantAuthor;

    /// <summary>Nothing but the copy's window names the two authors.</summary>
    public override bool IsNotCollectable(StateMachineObject? part)
    {
        return base.IsNotCollectable(part) || (part != null && (part == defaultStatementAuthor || part == defaultVariantAuthor));
    }

    public override bool IsInPlaceVariable(Variable variable)
    {
        return variable != defaultStatementAuthor && variable != defaultVariantAuthor && base.IsInPlaceVariable(variable);
    }

    public override void Initialize()
    {
        AddAuthors();
        AddRoots();
        LayersRoot!.CreateSubObject<DialogueLayer>()!.LayerName = "Actions layer";
        LayersRoot.CreateSubObject<EventLayer>()!.LayerName = "Event layer";
        AddVariablesRoot();
    }

    public override StateMachine Clone(Entity? owner)
    {
        var copy = (DialogueStateMachine)base.Clone(owner);
        copy.DialogueID = DialogueID;
        return copy;
    }

    internal override void AddVariablesRoot() => AddVariablesRoot<DialogueSystemVariablesGroup>();

    internal void AddAuthors()
    {
        defaultStatementAuthor = CreateStateMachineObject<DialogueTextStatement>()!;
        defaultStatementAuthor.VariableName = "Default statement author";
        defaultVariantAuthor = CreateStateMachineObject<DialogueTextStatement>()!;
        defaultVariantAuthor.VariableName = "Default variant author";
    }

    protected override void TrySetAsStateMachineVariable(Variable variable, StateMachine original, StateMachineObject created)
    {
        base.TrySetAsStateMachineVariable(variable, original, created);
        var talk = (DialogueStateMachine)original;
        if (variable == talk.defaultStatementAuthor)
        {
            defaultStatementAuthor = (DialogueTextStatement)created;
        }
        else if (variable == talk.defaultVariantAuthor)
        {
            defaultVariantAuthor = (DialogueTextStatement)created;
        }
    }
}
