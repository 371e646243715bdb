using System;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Marks a method of a window that shows a statement of the class that it takes, alone or behind its author.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShowStatementMethodAttribute : Attribute;
