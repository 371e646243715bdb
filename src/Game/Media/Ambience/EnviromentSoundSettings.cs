using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks where the sounds of a place are set up. For makers of levels: see PartsYard.</summary>
public sealed class EnviromentSoundSettings : Component;
