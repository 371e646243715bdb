using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A version of the program in up to three parts. A part that isn't given is -1.</summary>
public sealed class Version
{
    private readonly int major = -1;
    private readonly int minor = -1;
    private readonly int subMinor = -1;

    /// <exception cref="FormatException">A part is no whole number.</exception>
    public Version(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return;
        }

        string[] parts = text.Split('.');
        if (parts.Length > 3)
        {
            Log.Error("Not correct version lenght");
            return;
        }

        major = Read(0);
        minor = Read(1);
        subMinor = Read(2);

        int Read(int place) => place < parts.Length ? int.Parse(parts[place], CultureInfo.InvariantCulture) : -1;
    }

    public int Major => major;

    public int Minor => minor;

    public int SubMinor => subMinor;

    /// <summary>A part is missing, or all are 0.</summary>
    public bool IsInvalid => major < 0 || minor < 0 || subMinor < 0 || (major == 0 && minor == 0 && subMinor == 0);

    /// <summary>Only an invalid version counts as newer than none.</summary>
    public bool IsNewerThan(Version? other) => other is null ? IsInvalid : Parts.CompareTo(other.Parts) > 0;

    /// <inheritdoc cref="IsNewerThan"/>
    public bool IsNewerOrEqual(Version? other) => other is null ? IsInvalid : Parts.CompareTo(other.Parts) >= 0;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{major}.{minor}.{subMinor}");

    private (int Major, int Minor, int SubMinor) Parts => (major, minor, subMinor);
}
