using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Reads the model of a phone's graphics chip from its name.</summary>
internal static class GraphicsChip
{
    /// <summary>Whether a device is of this make, in whatever case that is written.</summary>
    public static bool IsOf(string device, string make) => device.StartsWith(make, StringComparison.OrdinalIgnoreCase);

    /// <summary>The first number behind the make's name; without one the failure is logged.</summary>
    public static int? GetModel(string device, string make, string failure)
    {
        ReadOnlySpan<char> rest = device.AsSpan(make.Length);
        int start = rest.IndexOfAnyInRange('0', '9');
        if (start >= 0)
        {
            rest = rest[start..];
            int end = rest.IndexOfAnyExceptInRange('0', '9');
            rest = end < 0 ? rest : rest[..end];
        }

        if (int.TryParse(rest, NumberStyles.None, CultureInfo.InvariantCulture, out int model))
        {
            return model;
        }

        Log.Info(failure);
        return null;
    }
}
