using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.QualityManagment;

/// <summary>
/// Switches things by the graphics level, whose number is the place in the list. All levels are switched off before the right
/// one is switched on, so that they may share what they switch.
/// </summary>
public sealed class QualityChangeHandler : Component
{
    [Authored] private List<QualityLevelChangeHandler> onQualityChanged = new();

    public void ChangeQuality(int level)
    {
        if (onQualityChanged.Count == 0)
        {
            return;
        }

        foreach (QualityLevelChangeHandler handler in onQualityChanged)
        {
            handler.OnChanged.Raise(false);
        }

        onQualityChanged[Math.Clamp(level, 0, onQualityChanged.Count - 1)].OnChanged.Raise(true);
    }

    protected override void OnEnabled() => ChangeQuality(QualityManager.GraphicsLevel);
}
