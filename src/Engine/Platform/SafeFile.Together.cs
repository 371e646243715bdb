using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Emberwold.Engine;

/// <remarks>
/// Several files take effect as one in this way: each is written beside its target; then a list of the targets is put into
/// the data folder, and from that moment on they count as written; then each is put in its place. A program that ended in
/// between finds the list at its next start and does the rest. Without a list what lies beside the targets is dropped.
/// </remarks>
public static partial class SafeFile
{
    private static readonly List<string> s_waiting = new();
    private static bool s_isTogether;

    /// <summary>The work in a <see cref="Together"/> failed, and what it had written is dropped.</summary>
    public static event Action? Dropped;

    /// <summary>What is written now waits for the end of a <see cref="Together"/>.</summary>
    public static bool IsTogether => s_isTogether;

    private static string ListFile => PersistentData.Folder + "/unfinished.txt";

    /// <summary>
    /// All files that the work writes through this class replace the old ones at its end, or none does when it fails or the
    /// program ends. Inner calls belong to the outer one. The files have to lie in the data folder.
    /// </summary>
    public static void Together(Action work)
    {
        if (s_isTogether)
        {
            work();
            return;
        }

        if (s_waiting.Count > 0)
        {
            FinishInterrupted();
        }

        s_isTogether = true;
        try
        {
            work();
            s_waiting.ForEach(Prepare);
            if (s_waiting.Count > 1)
            {
                WriteList();
            }
            else
            {
                PutAllInPlace();
            }
        }
        catch
        {
            s_waiting.ForEach(file => File.Delete(Beside(file)));
            s_waiting.Clear();
            s_isTogether = false;
            Dropped?.Invoke();
            throw;
        }

        s_isTogether = false;
        PutAllInPlace();
    }

    /// <summary>Where to read a file that may have been written in the running <see cref="Together"/>.</summary>
    public static string Current(string file) => s_waiting.Contains(file) ? Beside(file) : file;

    /// <summary>Within <see cref="Together"/>: a copy of the file that may be changed in place, such as a database.</summary>
    public static string Change(string file)
    {
        if (!s_waiting.Contains(file))
        {
            Copy(file, file);
        }

        return Beside(file);
    }

    /// <summary>To be called before anything reads the data folder. What can't be finished is logged and passed over.</summary>
    public static void FinishInterrupted()
    {
        s_waiting.Clear();
        if (!Directory.Exists(PersistentData.Folder))
        {
            return;
        }

        Try(() =>
        {
            string list = File.Exists(ListFile) ? ReadText(ListFile) : "";
            foreach (string name in list.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            {
                Try(() => PutInPlaceLater(name));
            }

            File.Delete(ListFile);
        });

        // Folders that can't be read are left out.
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (string file in Directory.GetFiles(PersistentData.Folder, "*", everywhere))
        {
            // A database that was being changed has a journal beside it.
            if (file.EndsWith(Suffix, StringComparison.Ordinal) || file.EndsWith(Suffix + "-journal", StringComparison.Ordinal))
            {
                Try(() => File.Delete(file));
            }
        }
    }

    /// <summary>Whatever a power cut has left of a file, the program must start.</summary>
    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Exception(error, PersistentData.Folder);
        }
    }

    /// <summary>The list is a file that may come from anybody, as saves do: it can't name a file outside the data folder.</summary>
    private static void PutInPlaceLater(string name)
    {
        string folder = Path.GetFullPath(PersistentData.Folder) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(Path.Join(PersistentData.Folder, name));
        if (!file.StartsWith(folder, StringComparison.Ordinal))
        {
            throw new IOException($"'{name}' lies outside the data folder.");
        }

        if (File.Exists(Beside(file)))
        {
            Replace(file);
        }
    }

    /// <summary>The last step that may fail without harm.</summary>
    private static void Prepare(string file)
    {
        Flush(Beside(file));
        if (Directory.Exists(file))
        {
            throw new IOException($"'{file}' is a folder.");
        }
    }

    private static void WriteList()
    {
        File.WriteAllLines(Beside(ListFile), s_waiting.Select(file => file[(PersistentData.Folder.Length + 1)..]));
        Flush(Beside(ListFile));
        File.Move(Beside(ListFile), ListFile, overwrite: true);
    }

    private static void PutAllInPlace()
    {
        foreach (string file in s_waiting)
        {
            if (File.Exists(Beside(file)))
            {
                Replace(file);
            }
        }

        s_waiting.Clear();
        if (File.Exists(ListFile))
        {
            File.Delete(ListFile);
        }
    }
}
