using System;
using System.Buffers.Binary;
using System.IO;

namespace Emberwold;

/// <summary>
/// Packs the two files of a game into one: a word of zeros, then each with its length before it, as they are on the disk.
/// </summary>
public static class CloudSaveHelper
{
    private const int Word = sizeof(int);

    public static byte[] CompressFiles(byte[] json, byte[] db)
    {
        byte[] packed = new byte[(3 * Word) + json.Length + db.Length];
        BinaryPrimitives.WriteInt32LittleEndian(packed.AsSpan(Word), json.Length);
        json.CopyTo(packed, 2 * Word);
        BinaryPrimitives.WriteInt32LittleEndian(packed.AsSpan((2 * Word) + json.Length), db.Length);
        db.CopyTo(packed, (3 * Word) + json.Length);
        return packed;
    }

    /// <summary>Refuses what ends too early. What follows the second file is ignored.</summary>
    public static FilesData DecompressFiles(byte[] data)
    {
        ReadOnlySpan<byte> rest = data;
        Take(ref rest, Word);
        return new FilesData(TakeFile(ref rest), TakeFile(ref rest));
    }

    private static byte[] TakeFile(ref ReadOnlySpan<byte> rest)
    {
        int length = BinaryPrimitives.ReadInt32LittleEndian(Take(ref rest, Word));
        return Take(ref rest, length).ToArray();
    }

    private static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> rest, int length)
    {
        if (length < 0 || length > rest.Length)
        {
            throw new InvalidDataException("This is no saved game, or not a whole one.");
        }

        ReadOnlySpan<byte> taken = rest[..length];
        rest = rest[length..];
        return taken;
    }

    public readonly record struct FilesData(byte[] JsonFile, byte[] Database);
}
