using System.Globalization;
using System.Numerics;

namespace Emberwold.Vantrel;

/// <summary>One decision: when, whose, what, and where that leads.</summary>
public readonly record struct MindNote(double Time, string Who, string What, Vector3 Place)
{
    public override string ToString()
    {
        return string.Create(
            CultureInfo.InvariantCulture, $"{Time,6:0.0} {Who}: {What} ({Place.X:0.0} {Place.Y:0.0} {Place.Z:0.0})");
    }
}
