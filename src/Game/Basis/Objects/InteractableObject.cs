/*
 * Joins authored name, picture and events with conditions that other code adds at run time.
 * CanInteract asks those conditions, while OnUse raises the event without asking them, so the
 * check has to come first. Followers of the start of a use get that same event.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold.Interactables;

/// <summary>Something that the player can use. What happens then is wired in its events.</summary>
public sealed class InteractableObject : Component, InteractionObject, IInteractionStartInfoProvider
{
    [Authored] private LocalizedStringBundle objectName = new();
    [Authored] private Sprite? sprite;
    [Authored] private GameEvent onInteraction = new();
    [Authored] private GameEvent onSeenByPlayer = new();

    /// <summary>Conditions for the use of the object, all of which must hold.</summary>
    private readonly List<Func<bool>> canInteract = new();

    public GameEvent OnInteraction => onInteraction;

    public GameEvent OnStartInteraction => onInteraction;

    public string GetName => objectName;

    public Sprite? GetSprite
    {
        get
        {
            // Looked up at each read, so a changed picture shows; a provider without one leaves
            // the authored sprite.
            Sprite? other = Entity.Get<IInteractibleObjectSpriteProvider>()?.Sprite;
            return other == null ? sprite : other;
        }
    }

    public void AddCondition(Func<bool> condition) => canInteract.Add(condition);

    /// <summary>
    /// Needs a delegate equal to the added one; a newly written lambda removes nothing.
    /// </summary>
    public void RemoveCondition(Func<bool> condition) => canInteract.Remove(condition);

    /// <summary>
    /// With no conditions this is true.
    /// </summary>
    public bool CanInteract(Player player) => canInteract.TrueForAll(static condition => condition());

    public void OnUse(Player player) => onInteraction.Raise();

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();
}
