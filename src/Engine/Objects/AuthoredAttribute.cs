using System;

namespace Emberwold.Engine;

/// <summary>Marks a private field that content files may set. Public fields need no mark.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute;
