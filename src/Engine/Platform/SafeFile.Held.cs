using System;
using System.IO;
using System.Linq;
using System.Threading;

namespace Emberwold.Engine;

/// <content>
/// Files that another program has open. Those that look for viruses, make copies or index read each new file for a moment, and
/// on Windows this can keep others from reading, changing, replacing and deleting it.
/// </content>
public static partial class SafeFile
{
    /// <summary>
    /// Milliseconds. So long the program stands still at most, however many files are held: Windows takes it for hung after
    /// five seconds.
    /// </summary>
    private const long LongestWait = 4000;

    /// <summary>Milliseconds without a held file, after which there is the whole time for the next.</summary>
    private const long Pause = 1000;

    /// <summary>What the system answers for a file that can't even be read: Linux, macOS, Windows.</summary>
    private static readonly int[] s_held = [11, 35, unchecked((int)0x80070020)];

    /// <summary>
    /// What Windows answers, according to what is to be done with the file: access denied, in use, mapped into memory.
    /// </summary>
    private static readonly int[] s_passing = [unchecked((int)0x80070005), unchecked((int)0x80070020), unchecked((int)0x800704C8)];

    private static long s_firstHeld;
    private static long s_lastHeld;

    /// <summary>Another program has the file. It says nothing about what is in it, and may well be over soon.</summary>
    public static bool IsHeld(Exception error) => s_held.Contains(error.HResult);

    /// <summary>
    /// Until the stream is disposed, no other program can begin to hold the file. Whoever shares it can open it, as databases do.
    /// </summary>
    public static FileStream Share(string file)
    {
        FileAccess access = new FileInfo(file).IsReadOnly ? FileAccess.Read : FileAccess.ReadWrite;
        return Insist(() => new FileStream(file, FileMode.Open, access, FileShare.ReadWrite));
    }

    internal static void Insist(Action step)
    {
        Insist(() =>
        {
            step();
            return true;
        });
    }

    /// <summary>Does a step again until nobody holds the file.</summary>
    private static T Insist<T>(Func<T> step)
    {
        long begun = Environment.TickCount64;
        while (true)
        {
            try
            {
                return step();
            }
            catch (Exception error) when (MayPass(error) && HasTime(begun))
            {
                Thread.Sleep(10);
            }
        }
    }

    private static bool MayPass(Exception error) => OperatingSystem.IsWindows() && s_passing.Contains(error.HResult);

    private static bool HasTime(long begun)
    {
        s_firstHeld = begun - s_lastHeld < Pause ? s_firstHeld : begun;
        s_lastHeld = Environment.TickCount64;
        return s_lastHeld - s_firstHeld < LongestWait;
    }
}
