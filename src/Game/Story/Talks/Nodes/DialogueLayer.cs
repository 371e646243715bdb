/*
 * Lets the layer of a talk take statement nodes, besides whatever the base layer accepts.
 */
using System;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>The layer of a talk.</summary>
[MenuLocation("Dialogue layer")]
public sealed class DialogueLayer : ActionsLayer
{
    public override bool CanBeAdded(Type type) => type == typeof(DialogueStatementNode) || base.CanBeAdded(type);
}
