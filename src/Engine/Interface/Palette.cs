using System;
using System.Collections.Generic;
using System.Globalization;

namespace Emberwold.Engine;

/// <summary>
/// The colours that content calls by name: "ember", or "ink 0.72" with an alpha. There is one palette, at the path below.
/// </summary>
public sealed class Palette : DataAsset
{
    private const string Path = "Interface/Palette";

    [Authored] private Dictionary<string, Color> _colors = new();

    internal static bool TryFind(ReadOnlySpan<char> text, out Color color)
    {
        int gap = text.IndexOf(' ');
        string name = (gap < 0 ? text : text[..gap]).ToString();
        color = Color.White;
        if (Assets.Load<Palette>(Path) is not { } palette || !palette._colors.TryGetValue(name, out color))
        {
            return false;
        }

        if (gap < 0)
        {
            return true;
        }

        bool hasAlpha = float.TryParse(text[gap..], NumberStyles.Float, CultureInfo.InvariantCulture, out float alpha);
        color = color.WithAlpha(alpha);
        return hasAlpha;
    }
}
