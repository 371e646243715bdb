using System;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Marks a method of a window that offers an answer: (author, statement, <see cref="Action"/> when chosen). It returns an
/// <see cref="Action{T}"/> that takes the answer away again, given whether it was chosen.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ShowVariantMethodAttribute : Attribute;
