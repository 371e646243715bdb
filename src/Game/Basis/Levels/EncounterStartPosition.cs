using Emberwold.Engine;

namespace Emberwold;

/// <summary>One of the places where the player may find himself in an encounter.</summary>
public sealed class EncounterStartPosition : Component;
