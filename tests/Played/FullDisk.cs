using System;
using System.IO;
using System.Runtime.InteropServices;

namespace Emberwold.Tests;

/// <summary>
/// Until it is disposed, no file of this process can grow beyond a random size: as on a full disk, a write ends anywhere in the
/// middle. Without effect on Windows.
/// </summary>
internal sealed class FullDisk : IDisposable
{
    private const int FileSize = 1;
    private const int SizeExceeded = 25;
    private const int Ignore = 1;

    private readonly Limit _former;

    public FullDisk()
    {
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        Signal(SizeExceeded, Ignore);
        GetLimit(FileSize, out _former);

        // Texts are small, item databases large.
        int size = Random.Shared.Next(Random.Shared.Next(2) == 0 ? 3_000 : 150_000);
        Set(_former with { Soft = size });
    }

    public void Dispose()
    {
        if (!OperatingSystem.IsWindows())
        {
            Set(_former);
        }
    }

    private static void Set(Limit limit)
    {
        if (SetLimit(FileSize, limit) != 0)
        {
            throw new IOException("The size of files can't be limited.");
        }
    }

    [DllImport("libc", EntryPoint = "signal")]
    private static extern nint Signal(int signal, nint handler);

    [DllImport("libc", EntryPoint = "getrlimit")]
    private static extern int GetLimit(int resource, out Limit limit);

    [DllImport("libc", EntryPoint = "setrlimit")]
    private static extern int SetLimit(int resource, in Limit limit);

    private readonly record struct Limit(nint Soft, nint Hard);
}
