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

    /// <summary>
    /// Many times what the game writes. What is longer would take all memory before anybody saw that it is nonsense.
    /// </summary>
    private const long LargestFile = 64L << 20;

    /// <summary>Where the new content of a file is prepared: on the same disk, so that putting it in place is one step.</summary>
    public static string Beside(string file) => file + Suffix;

    public static void WriteText(string file, string text) => WriteBytes(file, Encoding.UTF8.GetBytes(text));

    public static void WriteBytes(string file, ReadOnlySpan<byte> bytes)
    {
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
        {
            MakeFolder(folder);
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

    /// <summary>Copies the content alone: a file from a disc is read-only, and its copy has to be written to.</summary>
    public static void Copy(string source, string target) => WriteBytes(target, ReadBytes(Current(source)));

    public static void Delete(string file)
    {
        TakeOffProtection(file);
        File.Delete(file);
    }

    /// <summary>
    /// Makes sure that the folder is there. One that was copied from a disc is read-only, and becomes writable.
    /// </summary>
    public static void MakeFolder(string folder)
    {
        DirectoryInfo made = Directory.CreateDirectory(folder);
        if (made.Attributes.HasFlag(FileAttributes.ReadOnly))
        {
            try
            {
                made.Attributes &= ~FileAttributes.ReadOnly;
            }
            catch (UnauthorizedAccessException)
            {
                // The file belongs to somebody else, who may still have let this user write to it.
            }
        }
    }

    public static string ReadText(string file) => IsEmpty(file) ? "" : File.ReadAllText(file);

    public static byte[] ReadBytes(string file) => IsEmpty(file) ? [] : File.ReadAllBytes(file);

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
        Replace(file);
    }

    /// <summary>A named pipe has no length either: whoever opened it would wait for ever.</summary>
    private static bool IsEmpty(string file)
    {
        long length = new FileInfo(file).Length;
        return length <= LargestFile ? length == 0 : throw new InvalidDataException($"'{file}' is too long.");
    }

    private static void Replace(string file)
    {
        TakeOffProtection(file);
        File.Move(Beside(file), file, overwrite: true);
    }

    /// <summary>Only Windows keeps a read-only file from being replaced or deleted.</summary>
    private static void TakeOffProtection(string file)
    {
        if (OperatingSystem.IsWindows() && File.Exists(file))
        {
            File.SetAttributes(file, FileAttributes.Normal);
        }
    }

    private static void Flush(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        stream.Flush(flushToDisk: true);
    }
}
