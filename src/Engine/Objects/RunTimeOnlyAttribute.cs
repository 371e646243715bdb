using System;

namespace Emberwold.Engine;

/// <summary>
/// Keeps a public field, or all fields of a class, out of content files and copies: it begins anew in every object.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class RunTimeOnlyAttribute : Attribute;
