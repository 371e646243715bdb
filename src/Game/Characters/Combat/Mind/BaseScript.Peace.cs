/*
 * Decides whether a character may talk or use a marked object, finds the NPC that belongs to him,
 * and keeps track of the players in his dialogue field. WatchForPlayer hooks the field's enter and
 * exit events; their handlers fill and empty playersInView, which HasPlayerInViewField reads.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>What he is to those who are no enemies.</content>
public sealed partial class BaseScript
{
    public float wanderDiameter = 50f;
    public float distToChooseNewWanderPoint = 4f;
    public bool canUseDynamicObject = true;

    [RunTimeOnly] public readonly List<Player> playersInView = new();

    private NPC? npc;

    public bool usingDynamicObject { get; set; }

    public bool movingToDynamicObject { get; set; }

    /// <summary>With whom the player talks and trades, if he does.</summary>
    public NPC? NPC
    {
        get
        {
            // A found NPC is kept for later reads; as long as none is found, each read searches
            // again.
            if (npc == null)
            {
                npc = Entity.GetInChildren<NPC>();
            }

            // The body is searched second, for the case that its entity doesn't lie below this
            // one.
            if (npc == null && animationScript != null && animationScript.myAIBodyTransform != null)
            {
                npc = animationScript.myAIBodyTransform.Entity.GetInChildren<NPC>();
            }

            return npc;
        }
    }

    /// <summary>
    /// Null entries don't count, so this can be false although the list isn't empty.
    /// </summary>
    public bool HasPlayerInViewField => playersInView.Exists(static player => player != null);

    public bool IsWaitingForDialogue => false;

    public bool IsTalking => false;

    public bool IsMovingToPoint => false;

    public bool CanTalk => !usingDynamicObject && !movingToDynamicObject && !engaging && !IsAlerted && !IsTalking
        && !IsMovingToPoint;

    public bool UsingDynamicObject() => usingDynamicObject;

    public bool CanUseDynamicObject(DynamicObjectMarker marker)
    {
        // A marker with requireEngaging is refused outside a fight; one without it is open to him
        // in a fight too.
        return !isDodging && (!marker.requireEngaging || engaging) && canOverrideBehaviour && canUseDynamicObject;
    }

    public bool SetDynamicObject(DynamicObjectMarker marker, bool cantOverride) => false;

    private void WatchForPlayer(bool state)
    {
        if (dialogueViewField == null)
        {
            return;
        }

        // Unhooked in either case, so that calling this twice with true still leaves one handler
        // on each event.
        dialogueViewField.onPlayerEnter -= OnPlayerInView;
        dialogueViewField.onPlayerExit -= OnPlayerOutOfView;
        if (state)
        {
            dialogueViewField.onPlayerEnter += OnPlayerInView;
            dialogueViewField.onPlayerExit += OnPlayerOutOfView;
        }
    }

    private void OnPlayerInView(Player player)
    {
        // A player who enters twice is listed once, so a single Remove on leaving is enough.
        if (!playersInView.Contains(player))
        {
            playersInView.Add(player);
        }
    }

    private void OnPlayerOutOfView(Player player) => playersInView.Remove(player);
}
