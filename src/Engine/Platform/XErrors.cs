using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// By itself the library of the X desktop ends the program at the first error. Broken drivers make some as the window is opened,
/// and the player would never read why there is none.
/// </summary>
internal static unsafe partial class XErrors
{
    public static void Survive() => XSetErrorHandler(&GoOn);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);

    [UnmanagedCallersOnly]
    private static int GoOn(nint display, nint error) => 0;
}
