using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks somebody with a mind as a source of noise. Nobody hears him by that alone. For makers of levels: see PartsYard.
/// </summary>
public sealed class AIAudioSensorDataProvider : Component;
