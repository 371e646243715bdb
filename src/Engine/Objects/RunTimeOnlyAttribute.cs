using System;

namespace Emberwold.Engine;

/// <summary>Marks a public field that content files don't know and that copies start afresh.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RunTimeOnlyAttribute : Attribute;
