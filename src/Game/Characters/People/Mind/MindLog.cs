using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// What fighters decide, as it happens: a note for each decision, none for a mere frame. A test prints them when a fight went
/// wrong. While nobody listens they cost nothing, so their texts are constants.
/// </summary>
public static class MindLog
{
    public static event Action<MindNote>? Noted;

    /// <summary>Of something that has to do with where he is.</summary>
    public static void Note(Component who, string what)
    {
        if (Noted is not null)
        {
            Note(who, what, who.Transform.Position);
        }
    }

    public static void Note(Component who, string what, Vector3 place)
    {
        Noted?.Invoke(new MindNote(Time.Now, who.Entity.Name, what, place));
    }
}
