using System;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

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

    /// <summary>What Linux answers when the content isn't on the disk: broken, full, more than the user may have.</summary>
    private static readonly int[] s_lost = [5, 28, 122];

    /// <summary>Where the new content of a file is prepared: on the same disk, so that putting it in place is one step.</summary>
    public static string Beside(string file) => file + Suffix;

    public static void WriteText(string file, string text) => WriteBytes(file, Encoding.UTF8.GetBytes(text));

    public static void WriteBytes(string file, byte[] bytes)
    {
        FinishFormer();
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
        {
            MakeFolder(folder);
        }

        try
        {
            Insist(() => File.WriteAllBytes(Beside(file), bytes));
            PutInPlace(file);
        }
        catch
        {
            TryDelete(Beside(file));
            throw;
        }
    }

    /// <summary>Copies the content alone: a file from a disc is read-only, and its copy has to be written to.</summary>
    public static void Copy(string source, string target) => WriteBytes(target, ReadBytes(source));

    public static void Delete(string file)
    {
        FinishFormer();
        Insist(() => DeleteProtected(file));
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

    public static bool Exists(string file) => File.Exists(Current(file));

    public static string ReadText(string file) => Read(file, "", File.ReadAllText);

    public static byte[] ReadBytes(string file) => Read(file, [], File.ReadAllBytes);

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

    private static T Read<T>(string file, T nothing, Func<string, T> read)
    {
        string current = Current(file);
        return IsEmpty(current) ? nothing : Insist(() => read(current));
    }

    /// <summary>A named pipe has no length either: whoever opened it would wait for ever.</summary>
    private static bool IsEmpty(string file)
    {
        long length = new FileInfo(file).Length;
        return length <= LargestFile ? length == 0 : throw new InvalidDataException($"'{file}' is too long.");
    }

    private static void Replace(string file)
    {
        Insist(() =>
        {
            TakeOffProtection(file);
            File.Move(Beside(file), file, overwrite: true);
        });
    }

    /// <summary>What can't be deleted now is deleted at the next start: the error that led here is the one to be told.</summary>
    private static void TryDelete(string file)
    {
        try
        {
            DeleteProtected(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(error.Message);
        }
    }

    /// <summary>Also a read-only file.</summary>
    private static void DeleteProtected(string file)
    {
        TakeOffProtection(file);
        File.Delete(file);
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
        Insist(() =>
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
            if (OperatingSystem.IsLinux())
            {
                FlushOnLinux(stream);
                return;
            }

            stream.Flush(flushToDisk: true);
        });
    }

    /// <summary>The runtime keeps the system's answer to itself there, and that comes only once: it is asked for here.</summary>
    private static void FlushOnLinux(FileStream stream)
    {
        int error = FSync(stream.SafeFileHandle) == 0 ? 0 : Marshal.GetLastPInvokeError();
        if (s_lost.Contains(error))
        {
            throw new IOException($"'{stream.Name}' can't be written: {Marshal.GetPInvokeErrorMessage(error)}", error);
        }
    }

    [LibraryImport("libc", EntryPoint = "fsync", SetLastError = true)]
    private static partial int FSync(SafeFileHandle file);
}
