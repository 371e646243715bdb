using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.QualityManagment;

/// <summary>A frame that moves over the button of the present level, whoever has changed it.</summary>
public sealed class QualitySelector : Component
{
    private const float MoveTime = 0.5f;

    /// <summary>Follows the quality level, or else the graphics level.</summary>
    [Authored] private bool isQuality;
    [Authored] private List<GraphicsSwitcher> switchers = new();

    private int currentQuality;

    private int Level => isQuality ? QualityManager.GraphicsQuality : QualityManager.GraphicsLevel;

    protected override void OnEnabled()
    {
        currentQuality = Level;
        if (FindPlace().IfExists() is { } place)
        {
            Transform.Position = place.Position;
        }
    }

    protected override void OnFrame()
    {
        if (currentQuality == Level)
        {
            return;
        }

        currentQuality = Level;
        if (FindPlace().IfExists() is { } place)
        {
            Tweens.Complete(this);
            Tweens.Change(this, () => Transform.Position, point => Transform.Position = point, place.Position, MoveTime)
                .OnRealTime();
        }
    }

    /// <summary>None when no button stands for the level; then the frame stays where it is.</summary>
    private Transform? FindPlace() => switchers.Find(switcher => switcher.Variant == currentQuality).IfExists()?.Transform;
}
