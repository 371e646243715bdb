/*
 * Admits classes derived from DialogueWindow, but not DialogueWindow itself, for which
 * IsSubclassOf is false.
 */
using System;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Names a class of windows.</summary>
public sealed class DialogueWindowTypeReference : TypeReference
{
    public override bool IsAllowedType(Type type) => type.IsSubclassOf(typeof(DialogueWindow));
}
