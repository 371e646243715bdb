using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks who has something to say. His <see cref="NPC"/> does all the talking. For makers of levels: see MachineYard.
/// </summary>
public sealed class DialogueHandler : Component;
