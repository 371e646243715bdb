using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Where some day gets in below the ground. Its lamps, and the shining pictures of what one sees through it, are as bright as the
/// hour outside.
/// </summary>
public sealed class DaylightOpening : Component
{
    /// <summary>What the light outside is like beside that of noon, over the hours 0 to 24.</summary>
    [Authored] private ColorCurve colorOverTime = new();

    private readonly List<(Light Lamp, Color Noon)> lamps = new();
    private readonly List<Material> pictures = new();
    private Color present = Color.White;

    protected override void OnStarted()
    {
        foreach (Light lamp in Entity.GetAllInChildren<Light>())
        {
            lamps.Add((lamp, lamp.Color));
        }

        foreach (Renderer picture in Entity.GetAllInChildren<Renderer>())
        {
            pictures.Add(picture.GetOwnMaterial());
        }
    }

    protected override void OnFrame()
    {
        if (!TimeCounter.Instance.Exists())
        {
            return;
        }

        Color color = colorOverTime.GetForTime(TimeCounter.Instance!.NormalizedTimeOfDay, Color.White);
        if (color == present)
        {
            return;
        }

        present = color;
        foreach ((Light lamp, Color noon) in lamps)
        {
            lamp.Color = noon * color;
        }

        // What shines squares its colour once more than lamps do.
        foreach (Material picture in pictures)
        {
            picture.Color = new Color(MathF.Sqrt(color.R), MathF.Sqrt(color.G), MathF.Sqrt(color.B));
        }
    }
}
