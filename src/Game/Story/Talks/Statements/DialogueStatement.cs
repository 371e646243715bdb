using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Something that a talk shows. Windows have a marked method for each class of statements; see
/// <see cref="ShowStatementMethodAttribute"/>.
/// </summary>
public abstract class DialogueStatement : Variable
{
    /// <summary>Takes up the languages of the group that it is in.</summary>
    public virtual void EqualizeLocalizationsWithParentGroup()
    {
    }
}
