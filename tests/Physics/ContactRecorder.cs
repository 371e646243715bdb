/*
 * Turns an entity's contact callbacks into short notes in one static list shared by all recorders,
 * so a test can check the order of events across entities as a single string.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Notes who has met its entity, as "Zone+Box" for entering, "Zone-Box" for leaving.</summary>
public sealed class ContactRecorder : Component
{
    public static readonly List<string> Notes = new();

    [RunTimeOnly] public int Stays;
    [RunTimeOnly] public Contact Last;

    /// <summary>
    /// Empties the list as it reads it, so a second call returns only what was noted since the
    /// first.
    /// </summary>
    public static string TakeNotes()
    {
        string notes = string.Join(" ", Notes);
        Notes.Clear();
        return notes;
    }

    protected internal override void OnTriggerEntered(Collider other) => Notes.Add($"{Entity.Name}+{other.Entity.Name}");

    /// <summary>
    /// Counted instead of noted, so the joined notes don't depend on how many steps a contact
    /// lasts.
    /// </summary>
    protected internal override void OnTriggerStaying(Collider other) => Stays++;

    protected internal override void OnTriggerLeft(Collider other) => Notes.Add($"{Entity.Name}-{other.Entity.Name}");

    protected internal override void OnContact(in Contact contact)
    {
        Last = contact;
        Notes.Add($"{Entity.Name}*{contact.Other.Entity.Name}");
    }
}
