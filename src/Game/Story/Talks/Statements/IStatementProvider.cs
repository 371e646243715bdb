namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>A part of a machine that shows statements, and so knows what a line of the log has said.</summary>
public interface IStatementProvider
{
    int StatementsCount { get; }

    DialogueStatement? GetStatement(int index);
}
