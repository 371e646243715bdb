using System;
using System.Diagnostics;
using System.IO;
using System.Text;
using System.Text.Json;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// The program itself in its real window, in a process of its own on the virtual screen: steered by the remote control, its
/// mouse and keys moved from outside.
/// </summary>
public sealed class RunningGame : IDisposable
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(60);

    private readonly Process _process;
    private readonly StringBuilder _log = new();
    private readonly string _window;
    private readonly string _data = Directory.CreateTempSubdirectory("emberwold-data-").FullName;

    public RunningGame(string scene = "Start")
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Emberwold"), ["--remote", "--scene", scene])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["DISPLAY"] = VirtualScreen.Display;
        start.Environment["SDL_VIDEODRIVER"] = "x11";
        start.Environment["ALSOFT_DRIVERS"] = "null";
        start.Environment["XDG_DATA_HOME"] = _data;
        _process = Process.Start(start)!;
        _process.ErrorDataReceived += (_, line) => _log.AppendLine(line.Data);
        _process.BeginErrorReadLine();
        Assert.Equal("ready", ReadAnswer());
        _window = VirtualScreen.Ask($"search --sync --onlyvisible --pid {_process.Id}");
        Act("windowactivate --sync");
    }

    public RemoteState State => JsonSerializer.Deserialize<RemoteState>(Tell("state"))!;

    /// <summary>Where something of the interface is, and what it shows.</summary>
    public ControlReport Find(string name) => JsonSerializer.Deserialize<ControlReport>(Tell("control " + name))!;

    /// <summary>Moves the mouse to the middle of something of the interface, and clicks there.</summary>
    public void ClickOn(string name)
    {
        ControlReport report = Find(name);
        MoveMouse((int)report.X, (int)report.Y);
        Click();
    }

    /// <summary>Gives a command to the program and returns its answer once it has been carried out.</summary>
    public string Tell(string command)
    {
        _process.StandardInput.WriteLine(command);
        string answer = ReadAnswer();
        return answer.StartsWith("error", StringComparison.Ordinal) ? throw new InvalidOperationException($"{command}: {answer}") : answer;
    }

    public void Wait(int frames = 2) => Tell($"wait {frames}");

    /// <summary>Waits until the state is as expected; the desktop grants its requests when it likes.</summary>
    public RemoteState WaitFor(Func<RemoteState, bool> expected)
    {
        var watch = Stopwatch.StartNew();
        while (true)
        {
            RemoteState state = State;
            if (expected(state))
            {
                return state;
            }

            if (watch.Elapsed > s_patience)
            {
                Assert.Fail($"It stays {state}. The log: {_log}");
            }

            Wait();
        }
    }

    /// <summary>An xdotool command on this window, such as "windowsize" with its further arguments.</summary>
    public void Act(string command, string arguments = "") => VirtualScreen.Act($"{command} {_window} {arguments}");

    /// <summary>Moves the mouse to a point of the window, from its lower left corner.</summary>
    public void MoveMouse(int x, int y)
    {
        RemoteState state = State;
        VirtualScreen.Act($"mousemove --window {_window} {x} {state.Height - y}");
        Wait();
    }

    public void Click(int button = 1)
    {
        VirtualScreen.Act($"click {button}");
        Wait(3);
    }

    /// <summary>Presses a key by its X name, such as "w", "Escape" or "ctrl+v".</summary>
    public void Press(string key)
    {
        VirtualScreen.Act($"key {key}");
        Wait(3);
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

    public void Dispose()
    {
        _process.StandardInput.Close();
        bool ended = _process.WaitForExit(s_patience);
        if (!ended)
        {
            _process.Kill();
        }

        string end = ended ? $"It ended with code {_process.ExitCode}." : "It didn't end.";
        _process.Dispose();
        Directory.Delete(_data, recursive: true);
        Assert.True(end.Contains(" 0."), $"{end}\n{_log}");
    }

    private string ReadAnswer()
    {
        return _process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The program has ended.");
    }
}
