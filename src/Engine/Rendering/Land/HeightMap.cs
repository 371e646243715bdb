using System;
using System.IO;

namespace Emberwold.Engine;

/// <summary>
/// A square of heights, row by row from south to north, 0 to 65535. The file holds nothing but these numbers, 16 bits each
/// with the low byte first, as terrain tools export them.
/// </summary>
public sealed class HeightMap : DataAsset, IFileAsset
{
    private readonly ushort[] _values;

    public HeightMap(ushort[] values)
    {
        _values = values;
        Side = (int)Math.Round(Math.Sqrt(values.Length));
        if (Side < 2 || Side * Side != values.Length)
        {
            throw new ContentException($"{values.Length} heights are no square");
        }
    }

    public static AssetKind FileKind { get; } = new((path, file) => Read(file), ".r16");

    /// <summary>The number of heights in a row: one more than there are cells.</summary>
    public int Side { get; }

    public ReadOnlySpan<ushort> Values => _values;

    internal static HeightMap Read(string file)
    {
        byte[] bytes = File.ReadAllBytes(file);
        var values = new ushort[bytes.Length / 2];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = (ushort)(bytes[i * 2] | (bytes[(i * 2) + 1] << 8));
        }

        return new HeightMap(values);
    }
}
