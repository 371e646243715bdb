using System.Diagnostics.CodeAnalysis;

namespace Emberwold.Engine;

public static class Existence
{
    /// <summary>False for nothing and for destroyed objects, whatever type the reference has.</summary>
    public static bool Exists([NotNullWhen(true)] this object? subject)
    {
        return subject is not null && subject is not EngineObject { IsDead: true };
    }

    /// <summary>None in place of a destroyed object, so that <c>?.</c>, <c>??</c> and patterns can follow.</summary>
    public static T? IfExists<T>(this T? subject)
        where T : class
    {
        return subject.Exists() ? subject : null;
    }
}
