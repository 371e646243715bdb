using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Emberwold.Engine;

/// <remarks>
/// Several files take effect as one in this way: each is written beside its target; then a list of the targets is put into
/// the data folder, and from that moment on they count as written; then each is put in its place. What another program keeps
/// from its place is read beside it until the next call, which begins with the rest. A program that ended in between does that
/// at its next start. Without a list what lies beside the targets is dropped.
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

        FinishFormer();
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
            s_waiting.ForEach(file => TryDelete(Beside(file)));
            s_waiting.Clear();
            s_isTogether = false;
            Dropped?.Invoke();
            throw;
        }

        s_isTogether = false;
        try
        {
            PutAllInPlace();
        }
        catch (Exception error) when (MayPass(error))
        {
            Log.Exception(error, PersistentData.Folder);
        }
    }

    /// <summary>Where to read a file that has been written and may not be in its place yet.</summary>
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

    /// <summary>
    /// To be called before anything reads the data folder. What can't be finished is logged and passed over; what another
    /// program holds still waits.
    /// </summary>
    public static void FinishInterrupted()
    {
        s_waiting.Clear();
        if (!Directory.Exists(PersistentData.Folder))
        {
            return;
        }

        try
        {
            FinishFormer();
        }
        catch (Exception error) when (MayPass(error))
        {
            Log.Exception(error, PersistentData.Folder);
            return;
        }

        // Folders that can't be read are left out.
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        foreach (string file in Directory.GetFiles(PersistentData.Folder, "*", everywhere))
        {
            // A database that was being changed has a journal beside it.
            if (file.EndsWith(Suffix, StringComparison.Ordinal) || file.EndsWith(Suffix + "-journal", StringComparison.Ordinal))
            {
                TryDelete(file);
            }
        }
    }

    /// <summary>
    /// Puts in place what a former <see cref="Together"/> has left beside it. Nothing may be written before that is done, or old
    /// and new files would get mixed.
    /// </summary>
    private static void FinishFormer()
    {
        if (s_isTogether || !File.Exists(ListFile))
        {
            return;
        }

        string[] names = [];
        Try(() => names = ReadText(ListFile).Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        s_waiting.Clear();
        Array.ForEach(names, name => Try(() => AddWaiting(name)));
        foreach (string file in s_waiting.ToArray())
        {
            Try(() => Replace(file));
            s_waiting.Remove(file);
        }

        Try(() => Insist(() => DeleteProtected(ListFile)));
    }

    /// <summary>Whatever a power cut has left of a file, the program must go on. What another program holds has to wait.</summary>
    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error) when (!MayPass(error))
        {
            Log.Exception(error, PersistentData.Folder);
        }
    }

    /// <summary>The list is a file that may come from anybody, as saves do: it can't name a file outside the data folder.</summary>
    private static void AddWaiting(string name)
    {
        string folder = Path.GetFullPath(PersistentData.Folder) + Path.DirectorySeparatorChar;
        string file = $"{PersistentData.Folder}/{name}";
        if (!Path.GetFullPath(file).StartsWith(folder, StringComparison.Ordinal))
        {
            throw new IOException($"'{name}' lies outside the data folder.");
        }

        if (File.Exists(Beside(file)))
        {
            RefuseFolder(file);
            s_waiting.Add(file);
        }
    }

    /// <summary>
    /// The last step that may fail without harm. On Windows it is the time to wait for whoever reads the old file.
    /// </summary>
    private static void Prepare(string file)
    {
        Flush(Beside(file));
        RefuseFolder(file);
        if (OperatingSystem.IsWindows() && File.Exists(file))
        {
            TakeOffProtection(file);
            Insist(() => new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose());
        }
    }

    private static void RefuseFolder(string file)
    {
        if (Directory.Exists(file))
        {
            throw new IOException($"'{file}' is a folder.");
        }
    }

    private static void WriteList()
    {
        string[] names = [.. s_waiting.Select(file => file[(PersistentData.Folder.Length + 1)..])];
        Insist(() => File.WriteAllLines(Beside(ListFile), names));
        Flush(Beside(ListFile));
        Insist(() => File.Move(Beside(ListFile), ListFile, overwrite: true));
    }

    private static void PutAllInPlace()
    {
        while (s_waiting.Count > 0)
        {
            if (File.Exists(Beside(s_waiting[0])))
            {
                Replace(s_waiting[0]);
            }

            s_waiting.RemoveAt(0);
        }

        if (File.Exists(ListFile))
        {
            Insist(() => DeleteProtected(ListFile));
        }
    }
}
