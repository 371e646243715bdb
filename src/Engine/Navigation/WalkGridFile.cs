using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// The cells of one surface as a file, for each kind of walker. Cells and not polygons, because pieces of land are joined by
/// their cells. Zones aren't in it: doors, water and the like are laid over the cells when a level begins.
/// </summary>
internal static class WalkGridFile
{
    public const string Extension = ".ways";

    /// <summary>Raised when the form changes. Until the next build has made older files anew, levels find their own.</summary>
    private const int Version = 1;

    /// <summary>Heights are kept in steps of 5 mm.</summary>
    private const float HeightsEachMetre = 200f;

    public static void Write(string file, IReadOnlyList<(AgentKind Kind, WalkGrid Grid)> grids)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        string unfinished = file + "." + Environment.ProcessId;
        using (var writer = new BinaryWriter(new ZLibStream(File.Create(unfinished), CompressionLevel.Optimal)))
        {
            writer.Write(Version);
            writer.Write(grids.Count);
            foreach ((AgentKind kind, WalkGrid grid) in grids)
            {
                writer.Write(kind.Name);
                WriteRaw(writer, [kind.Measures]);
                WriteRaw(writer, [grid.Origin]);
                writer.Write(grid.Cell);
                writer.Write(grid.Width);
                writer.Write(grid.Depth);
                WriteFloors(writer, grid);
            }
        }

        File.Move(unfinished, file, overwrite: true);
    }

    /// <summary>The grids of the kinds, in their order; none when it was made for other walkers or cells.</summary>
    public static WalkGrid[]? Read(string file, IReadOnlyList<AgentKind> kinds, float cell)
    {
        using var reader = new BinaryReader(new ZLibStream(File.OpenRead(file), CompressionMode.Decompress));
        if (reader.ReadInt32() != Version || reader.ReadInt32() != kinds.Count)
        {
            return null;
        }

        var grids = new WalkGrid[kinds.Count];
        for (int i = 0; i < grids.Length; i++)
        {
            string name = reader.ReadString();
            var measures = ReadRaw<(float, float, float, float)>(reader, 1)[0];
            Vector3 origin = ReadRaw<Vector3>(reader, 1)[0];
            if (name != kinds[i].Name || measures != kinds[i].Measures || reader.ReadSingle() != cell)
            {
                return null;
            }

            grids[i] = new WalkGrid(origin, cell, reader.ReadInt32(), reader.ReadInt32());
            ReadFloors(reader, grids[i]);
        }

        return grids;
    }

    /// <summary>Numbers by their differences and the links byte by byte: nearly all are 0 then.</summary>
    private static void WriteFloors(BinaryWriter writer, WalkGrid grid)
    {
        byte[] counts = new byte[grid.Width * grid.Depth];
        for (int column = 0; column < counts.Length; column++)
        {
            counts[column] = (byte)(grid.First[column + 1] - grid.First[column]);
        }

        short[] steps = new short[grid.Count];
        int former = 0;
        for (int floor = 0; floor < steps.Length; floor++)
        {
            int height = (int)MathF.Round((grid.Heights[floor] - grid.Origin.Y) * HeightsEachMetre);
            steps[floor] = (short)(height - former);
            former = height;
        }

        byte[] links = new byte[grid.Count * 4];
        for (int i = 0; i < links.Length; i++)
        {
            links[i] = (byte)(grid.Links[i % grid.Count] >> (i / grid.Count * 8));
        }

        WriteRaw(writer, counts);
        writer.Write(grid.Count);
        WriteRaw(writer, steps);
        WriteRaw(writer, links);
    }

    private static void ReadFloors(BinaryReader reader, WalkGrid grid)
    {
        byte[] counts = ReadRaw<byte>(reader, grid.Width * grid.Depth);
        for (int column = 0; column < counts.Length; column++)
        {
            grid.First[column + 1] = grid.First[column] + counts[column];
        }

        int count = reader.ReadInt32();
        if (count != grid.First[^1])
        {
            throw new InvalidDataException("The file of ways is damaged.");
        }

        short[] steps = ReadRaw<short>(reader, count);
        byte[] links = ReadRaw<byte>(reader, count * 4);
        grid.Heights = new float[count];
        grid.Links = new uint[count];
        int height = 0;
        for (int floor = 0; floor < count; floor++)
        {
            height = (ushort)(height + steps[floor]);
            grid.Heights[floor] = grid.Origin.Y + (height / HeightsEachMetre);
            grid.Links[floor] = links[floor] | ((uint)links[floor + count] << 8) | ((uint)links[floor + (2 * count)] << 16)
                | ((uint)links[floor + (3 * count)] << 24);
        }
    }

    private static void WriteRaw<T>(BinaryWriter writer, ReadOnlySpan<T> values)
        where T : unmanaged => writer.Write(MemoryMarshal.AsBytes(values));

    private static T[] ReadRaw<T>(BinaryReader reader, int count)
        where T : unmanaged
    {
        var values = new T[count];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
