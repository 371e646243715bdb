using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// One screen without a monitor for the whole test run, with a small window manager on it. Both end with this process,
/// however it ends.
/// </summary>
internal static class VirtualScreen
{
    private static readonly string[] s_programs = ["Xvfb", "cwm", "xdotool"];
    private static readonly Lazy<string> s_display = new(Open);

    /// <summary>Kept, because the end of this object closes the input by which the screen knows that it is needed.</summary>
    private static Process? s_shell;

    /// <summary>What programs find in the variable DISPLAY. Skips the test where there can be no such screen.</summary>
    public static string Display
    {
        get
        {
            string? missing = s_programs.FirstOrDefault(program => !IsInstalled(program));
            Assert.SkipWhen(missing is not null, $"Driving the real window needs {missing}.");
            return s_display.Value;
        }
    }

    /// <summary>
    /// Acts on the screen as a player would, by the commands of xdotool. When this returns, the programs have been told: the
    /// screen has answered two questions that were asked after it.
    /// </summary>
    public static void Act(string commands) => Ask(commands + " getmouselocation getmouselocation");

    /// <summary>The answer to a command of xdotool.</summary>
    public static string Ask(string commands)
    {
        var start = new ProcessStartInfo("xdotool", commands) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = Display;
        using Process process = Process.Start(start)!;
        process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return output;
    }

    private static string Open()
    {
        // The shell waits for the end of its input, which comes when this process is gone. Keys don't repeat (-r): on a busy
        // machine a short press may last long.
        const string Script = "Xvfb -r -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp 2>/dev/null & screen=$!; cat >/dev/null; kill $screen";
        s_shell = Start("sh", ["-c", Script]);
        string display = ":" + (s_shell.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The virtual screen didn't start."));
        Start("sh", ["-c", $"DISPLAY={display} exec cwm -c /dev/null 2>/dev/null"]);
        return display;
    }

    private static Process Start(string program, string[] arguments)
    {
        return Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
    }

    private static bool IsInstalled(string program)
    {
        string folders = Environment.GetEnvironmentVariable("PATH") ?? "";
        return folders.Split(Path.PathSeparator).Any(folder => File.Exists(Path.Combine(folder, program)));
    }
}
