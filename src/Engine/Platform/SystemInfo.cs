/*
 * Gathers facts about the machine from the runtime, SDL, the Windows registry, Linux's system
 * files and the OpenGL driver. Those held in initialised properties are read once, when the class
 * is first used, and then stay as they are. The graphics ones ask the current world's window at
 * each call, so World.Current must be there, and with OpenGL they belong on the thread that holds
 * the context.
 */
using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Microsoft.Win32;
using SDL;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>Facts about the machine and the program. What the system doesn't tell reads as empty or 0.</summary>
public static class SystemInfo
{
    /// <summary>
    /// Belongs to GL_NVX_gpu_memory_info, so it is asked only where that extension is present.
    /// </summary>
    private const GetPName DedicatedMemoryInKilobytes = (GetPName)0x9047;

    /// <summary>Three whole numbers: "1.0.0".</summary>
    public static string ApplicationVersion { get; } = typeof(SystemInfo).Assembly.GetName().Version!.ToString(3);

    /// <summary>
    /// Whatever is neither Windows nor macOS counts as Linux.
    /// </summary>
    public static SystemPlatform Platform { get; } = OperatingSystem.IsWindows() ? SystemPlatform.Windows
        : OperatingSystem.IsMacOS() ? SystemPlatform.MacOS
        : SystemPlatform.Linux;

    public static string DeviceModel { get; } = ReadDeviceModel();

    public static int ProcessorMegahertz { get; } = ReadProcessorSpeed();

    public static int MemoryInMegabytes { get; } = SDL3.SDL_GetSystemRAM();

    public static string GraphicsDevice => World.Current.Window.Gl is { } gl ? gl.GetStringS(StringName.Renderer) : "";

    /// <summary>The shader model that the device knows, times 10.</summary>
    public static int ShaderLevel
    {
        get
        {
            int version = World.Current.Window.Gl is { } gl
                ? (gl.GetInteger(GetPName.MajorVersion) * 10) + gl.GetInteger(GetPName.MinorVersion) : 0;
            // The first arm that fits wins, so the bounds must fall: OpenGL 3.3 gives 33 and so
            // 41, 4.6 gives 46 and so 50. Without OpenGL, 0 must be caught before the last arm
            // makes it 20.
            return version switch
            {
                0 => 0,
                >= 40 => 50,
                >= 33 => 41,
                >= 30 => 40,
                >= 21 => 30,
                _ => 20,
            };
        }
    }

    /// <summary>Graphics chips without memory of their own share the system's.</summary>
    public static int GraphicsMemoryInMegabytes
    {
        get
        {
            if (World.Current.Window.Gl is not { } gl)
            {
                return 0;
            }

            return gl.IsExtensionPresent("GL_NVX_gpu_memory_info")
                ? gl.GetInteger(DedicatedMemoryInKilobytes) / 1024
                : MemoryInMegabytes;
        }
    }

    private static string ReadDeviceModel()
    {
        if (OperatingSystem.IsWindows())
        {
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\BIOS", "SystemProductName", null) as string ?? "";
        }

        return ReadFile("/sys/class/dmi/id/product_name").Trim();
    }

    private static int ReadProcessorSpeed()
    {
        if (OperatingSystem.IsWindows())
        {
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\HARDWARE\DESCRIPTION\System\CentralProcessor\0", "~MHz", null) as int? ?? 0;
        }

        string? line = ReadFile("/proc/cpuinfo").Split('\n').FirstOrDefault(text => text.StartsWith("cpu MHz", StringComparison.Ordinal));
        // "cpu MHz : 2400.5" becomes 2400. The file writes a point whatever the player's language,
        // hence the invariant culture; without such a line, null fails to parse and gives 0.
        return double.TryParse(line?.Split(':')[1], CultureInfo.InvariantCulture, out double megahertz) ? (int)megahertz : 0;
    }

    private static string ReadFile(string file)
    {
        try
        {
            // A file that exists may still be refused or vanish before it is read; the catch makes
            // that empty too.
            return File.Exists(file) ? File.ReadAllText(file) : "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
