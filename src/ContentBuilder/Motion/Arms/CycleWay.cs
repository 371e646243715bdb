using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>A way from one state of a weapon's controller to another, under conditions such as "Fire" or "!Fire".</summary>
internal sealed record CycleWay(string To, params IEnumerable<string> When)
{
    /// <summary>Passes of the state; below 0 at any time.</summary>
    public float After { get; init; } = -1f;

    /// <summary>Seconds.</summary>
    public float Fade { get; init; }

    public override string ToString()
    {
        string after = After < 0f ? "" : string.Create(CultureInfo.InvariantCulture, $"after: {After}, ");
        string when = string.Join(", ", When.Select(condition => $"\"{condition}\""));
        return string.Create(CultureInfo.InvariantCulture, $"{{ to: \"{To}\", {after}when: [{when}], fade: {Fade} }}");
    }
}
