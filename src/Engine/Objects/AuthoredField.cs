using System;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>A field that content files set and that copies take along.</summary>
public sealed class AuthoredField
{
    internal AuthoredField(FieldInfo info)
    {
        Info = info;
        IsShared = Copier.IsShared(info.FieldType);
    }

    public FieldInfo Info { get; }

    /// <summary>The name in content files: that of the field, without the underscore of private ones.</summary>
    public string Name => Info.Name.TrimStart('_');

    /// <summary>A copy may take the value as it is.</summary>
    internal bool IsShared { get; }

    internal static bool IsAuthored(FieldInfo field)
    {
        // Delegates are subscriptions, which belong to the one object that they were made for.
        if (field.IsInitOnly || typeof(Delegate).IsAssignableFrom(field.FieldType))
        {
            return false;
        }

        return field.IsPublic
            ? !field.IsDefined(typeof(RunTimeOnlyAttribute)) && !field.FieldType.IsDefined(typeof(RunTimeOnlyAttribute), true)
            : field.IsDefined(typeof(AuthoredAttribute));
    }
}
