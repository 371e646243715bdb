using System;
using System.IO;
using System.Text;

namespace Emberwold.Engine;

/// <summary>
/// Writes files so that a crash or a full disk leaves the old one whole: the new content is written beside the target,
/// flushed to the disk, and only then put in its place.
/// </summary>
public static partial class SafeFile
{
    private const string Suffix = ".new";

    /// <summary>Many times what the game writes. What is longer would take all memory before anybody saw that it is nonsense.</summary>
    private const long LongestText = 64L << 20;

    /// <summary>Where the new content of a file is prepared: on the same disk, so that putting it in place is one step.</summary>
    public static string Beside(string file) => file + Suffix;

    public static void WriteText(string file, string text) => WriteBytes(file, Encoding.UTF8.GetBytes(text));

    public static void WriteBytes(string file, ReadOnlySpan<byte> bytes)
    {
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }

        try
        {
            File.WriteAllBytes(Beside(file), bytes);
            PutInPlace(file);
        }
        catch
        {
            File.Delete(Beside(file));
            throw;
        }
    }

    public static void Copy(string source, string target)
    {
        try
        {
            File.Copy(Current(source), Beside(target), overwrite: true);
            PutInPlace(target);
        }
        catch
        {
            File.Delete(Beside(target));
            throw;
        }
    }

    public static string ReadText(string file)
    {
        return new FileInfo(file).Length <= LongestText ? File.ReadAllText(file) : throw new InvalidDataException($"'{file}' is too long.");
    }

    /// <summary>The last step for what was written to <see cref="Beside"/>: flushes it and replaces the file.</summary>
    public static void PutInPlace(string file)
    {
        if (s_isTogether)
        {
            if (!s_waiting.Contains(file))
            {
                s_waiting.Add(file);
            }

            return;
        }

        Flush(Beside(file));
        File.Move(Beside(file), file, overwrite: true);
    }

    private static void Flush(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        stream.Flush(flushToDisk: true);
    }
}
