using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks a member of a <see cref="CaptainScript"/>'s squad. For makers of levels: see PartsYard.</summary>
public sealed class FormationFollower : Component;
