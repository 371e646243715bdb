using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>A node of a talk: what is said, and the answers to it.</summary>
public sealed class DialogueStatementNode : ActionNode;
