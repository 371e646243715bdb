using System;
using System.Diagnostics;
using System.IO;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// The program itself in its real window, in a process and on a screen of its own: steered by the remote control, its mouse and
/// keys moved from outside. It fails the test at its end if it didn't end well or has logged an error.
/// </summary>
public sealed partial class RunningGame : IDisposable
{
    /// <summary>Long, because machines can be busy; nothing waits for it but what fails.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(5);

    private readonly VirtualScreen _screen = new();
    private readonly string _data = Directory.CreateTempSubdirectory("emberwold-data-").FullName;
    private readonly StringBuilder _log = new();
    private readonly Process _process;
    private readonly string _window;

    public RunningGame(string scene = "Start")
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Emberwold"), ["--remote", "--scene", scene])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["DISPLAY"] = _screen.Display;
        start.Environment["SDL_VIDEODRIVER"] = "x11";
        start.Environment["ALSOFT_DRIVERS"] = "null";
        start.Environment["XDG_DATA_HOME"] = _data;
        _process = Process.Start(start)!;
        _process.ErrorDataReceived += (_, line) => _log.AppendLine(line.Data);
        _process.BeginErrorReadLine();
        Assert.Equal("ready", ReadAnswer());
        _window = _screen.Ask($"search --sync --onlyvisible --pid {_process.Id}");
        WaitUntil(TakeFocus, "The window gets no focus.");
    }

    public RemoteState State => JsonSerializer.Deserialize<RemoteState>(Tell("state"))!;

    /// <summary>Gives a command to the program and returns its answer once it has been carried out.</summary>
    public string Tell(string command)
    {
        string answer = Ask(command);
        return IsError(answer) ? throw new InvalidOperationException($"{command}: {answer}") : answer;
    }

    public void Wait(int frames = 2) => Tell($"wait {frames}");

    /// <summary>Waits until the state is as expected; the desktop grants its requests when it likes.</summary>
    public RemoteState WaitFor(Func<RemoteState, bool> expected)
    {
        RemoteState? state = null;
        WaitUntil(() => expected(state = State), "The state isn't as expected.");
        return state!;
    }

    /// <summary>Where something of the interface is, and what it shows, as soon as it is there and has come to rest.</summary>
    public ControlReport Find(string name)
    {
        ControlReport? found = null;
        WaitUntil(
            () =>
            {
                (float X, float Y)? last = found is null ? null : (found.X, found.Y);
                found = TryFind(name);
                return found is not null && last == (found.X, found.Y);
            },
            $"No '{name}' comes to rest.");
        return found!;
    }

    /// <summary>What the window shows now.</summary>
    public Texture TakePicture()
    {
        string file = Path.GetTempFileName();
        try
        {
            Tell($"picture {file}");
            var picture = new Texture(file);

            // Pixels are read when they are first asked for, and the file is about to go.
            _ = picture.Pixels;
            return picture;
        }
        finally
        {
            File.Delete(file);
        }
    }

    /// <summary>Keeps a picture for people to look at, in .build/pictures of the checkout.</summary>
    public void SavePicture(string name)
    {
        string folder = Directory.CreateDirectory(Path.Combine(Project.Root, ".build", "pictures")).FullName;
        Tell($"picture {Path.Combine(folder, name + ".png")}");
    }

    public void Dispose()
    {
        _process.StandardInput.Close();
        bool hasEnded = _process.WaitForExit(s_patience);
        if (!hasEnded)
        {
            _process.Kill();
        }

        // Without a time it also waits for the end of the log.
        _process.WaitForExit();
        int code = _process.ExitCode;
        _process.Dispose();
        _screen.Dispose();
        Directory.Delete(_data, recursive: true);
        Assert.True(hasEnded && code == 0, hasEnded ? $"It ended with code {code}. The log:\n{_log}" : $"It didn't end. The log:\n{_log}");
        Assert.DoesNotMatch(@"(?m)^\[(Error|Exception)\]", _log.ToString());
    }

    private static bool IsError(string answer) => answer.StartsWith("error", StringComparison.Ordinal);

    private ControlReport? TryFind(string name)
    {
        string answer = Ask("control " + name);
        return IsError(answer) ? null : JsonSerializer.Deserialize<ControlReport>(answer);
    }

    private bool TakeFocus()
    {
        _screen.Act($"windowactivate {_window}");
        return _screen.Ask("getwindowfocus") == _window;
    }

    private void WaitUntil(Func<bool> holds, string complaint)
    {
        var watch = Stopwatch.StartNew();
        while (!holds())
        {
            if (watch.Elapsed > s_patience)
            {
                RemoteState state = State;
                SavePicture($"Failed-{state.Scene}");
                Assert.Fail($"{complaint} It is {state}; .build/pictures has a picture. The log:\n{_log}");
            }

            Wait();
        }
    }

    private string Ask(string command)
    {
        _process.StandardInput.WriteLine(command);
        return ReadAnswer();
    }

    private string ReadAnswer()
    {
        Task<string?> answer = _process.StandardOutput.ReadLineAsync();
        return answer.Wait(s_patience) && answer.Result is { } line
            ? line
            : throw new InvalidOperationException($"The program doesn't answer. The log:\n{_log}");
    }
}
