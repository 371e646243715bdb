using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// A screen without a monitor, with a mouse, a keyboard and a small window manager of its own. All of it ends with this
/// process, however that ends.
/// </summary>
internal sealed class VirtualScreen : IDisposable
{
    private static readonly string[] s_programs = ["Xvfb", "cwm", "xdotool"];

    private readonly Process _shell;
    private readonly Process _manager;

    /// <summary>Skips the test where there can be no such screen.</summary>
    public VirtualScreen()
    {
        string? missing = s_programs.FirstOrDefault(program => !IsInstalled(program));
        Assert.SkipWhen(missing is not null, $"Driving the real window needs {missing}.");

        // The shell waits for the end of its input, which comes at the latest when this process is gone. Keys don't repeat
        // (-r): on a busy machine a short press may last long.
        const string Script = "Xvfb -r -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp 2>/dev/null & screen=$!; cat >/dev/null; kill $screen";
        _shell = Start("sh", ["-c", Script]);
        Display = ":" + (_shell.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The virtual screen didn't start."));
        _manager = Start("sh", ["-c", $"DISPLAY={Display} exec cwm -c /dev/null 2>/dev/null"]);
    }

    /// <summary>What programs find in the variable DISPLAY.</summary>
    public string Display { get; }

    /// <summary>
    /// Acts on the screen as a player would, by the commands of xdotool. When this returns, the programs have been told: the
    /// screen has answered two questions that were asked after it.
    /// </summary>
    public void Act(string commands) => Ask(commands + " getmouselocation getmouselocation");

    /// <summary>The answer to a command of xdotool.</summary>
    public string Ask(string commands)
    {
        var start = new ProcessStartInfo("xdotool", commands) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = Display;
        using Process process = Process.Start(start)!;
        process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return output;
    }

    public void Dispose()
    {
        _shell.StandardInput.Close();
        _shell.WaitForExit();
        _shell.Dispose();
        _manager.WaitForExit();
        _manager.Dispose();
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
