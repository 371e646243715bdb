using Emberwold.Engine;

namespace Emberwold;

/// <summary>On a character who opens doors by walking up to them, and closes them behind him.</summary>
public sealed class DoorOpenMarker : Component;
