/*
 * Carries his team, fail flags and personal relations into a save record and back. GetState hands
 * out a fresh TargetState; RestoreState looks for one among an NPC's saved states and passes it to
 * Restore.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>His side and his relations may change in play, and are saved with him.</content>
public sealed partial class TargetScript
{
    /// <summary>
    /// Must stay above 0, or Restore would pass over the two flags.
    /// </summary>
    private const int FormatVersion = 1;

    public string Tag => "Target state";

    public object SaveInfo => new TargetState
    {
        id = myTeamID,
        failOnHit = canFailGameOnHit,
        failOnDeath = canFailGameOnDeath,
        version = FormatVersion,
        relationInfo = [.. relationInfo],
    };

    /// <summary>
    /// An object of another type is ignored and changes nothing.
    /// </summary>
    public void Restore(object obj)
    {
        if (obj is not TargetState state)
        {
            return;
        }

        myTeamID = state.id;
        // In a version 0 record both flags are merely false by default, so he keeps those he has.
        if (state.version > 0)
        {
            canFailGameOnHit = state.failOnHit;
            canFailGameOnDeath = state.failOnDeath;
        }

        // Replaces his relations rather than adding to them; a record without a list leaves him
        // none.
        relationInfo = [.. state.relationInfo ?? []];
    }

    public object GetState() => SaveInfo;

    /// <summary>
    /// Being an iterator, it restores only once somebody steps it, and then ends without waiting.
    /// </summary>
    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<TargetState>() is { } saved)
        {
            Restore(saved);
        }

        yield break;
    }

    [SavedAs("TargetState")]
    public sealed class TargetState
    {
        public int id;
        public bool failOnHit;
        public bool failOnDeath;

        /// <summary>Records of version 0 know nothing of the two above.</summary>
        public int version;
        public List<RelationInfo>? relationInfo = new();
    }
}
