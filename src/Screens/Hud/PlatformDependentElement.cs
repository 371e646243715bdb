using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Is there only on some systems. For makers of levels: see PartsYard.</summary>
public sealed class PlatformDependentElement : Component
{
    [Authored] private List<SystemPlatform> supportedPlatforms = new();

    protected override void OnStarted() => Entity.SetActive(supportedPlatforms.Contains(SystemInfo.Platform));
}
