using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>With whom of those who share a talk it is held.</summary>
[Phrase("speaking with {npc}")]
public sealed class IsSpokenTo : Condition
{
    [Authored, UsesName("person")] private string npc = "";

    public override bool IsSatisfied
    {
        get => Owner!.OwnerObject.IfExists() is { } somebody
            && somebody.GetInChildren<INpcIDProvider>() is { } known && known.Id == npc;
    }
}
