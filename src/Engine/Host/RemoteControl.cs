using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Text.Json;
using System.Threading;

namespace Emberwold.Engine;

/// <summary>
/// Lets another program steer this one, so that tests can use the real window: it reads commands from standard input and
/// carries them out between drawing a frame and showing it. Each is answered by one line. When the input ends, so does the
/// program.
/// </summary>
public sealed class RemoteControl
{
    private const string End = "quit";

    private readonly World _world;
    private readonly ConcurrentQueue<string> _commands = new();
    private readonly List<Key> _pressed = new();
    private Vector2 _mouseMoved;
    private int _framesToWait;
    private int _lastFrame;
    private bool _isReady;

    public RemoteControl(World world)
    {
        _world = world;
        new Thread(ReadCommands) { IsBackground = true, Name = "Remote control" }.Start();
    }

    /// <summary>
    /// How long each frame is for the game, in seconds, however long it takes; 0 leaves it to the clock. With it, and with all
    /// commands sent at once, a picture shows the same moment on any machine.
    /// </summary>
    public float Pace { get; private set; }

    /// <summary>Carries out what has come in, as far as no command asks to wait for later frames.</summary>
    public void Run()
    {
        if (!_isReady)
        {
            _isReady = true;
            Answer("ready");
        }

        if (_world.Clock.FrameNumber != _lastFrame)
        {
            _lastFrame = _world.Clock.FrameNumber;
            NoteInput();
        }

        if (_framesToWait > 0 && --_framesToWait == 0)
        {
            Answer("ok");
        }

        while (_framesToWait == 0 && _commands.TryDequeue(out string? line))
        {
            try
            {
                string[] words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
                CarryOut(words[0], words.Length > 1 ? words[1] : "");
            }
            catch (Exception error)
            {
                Answer($"error: {error.Message.ReplaceLineEndings(" ")}");
            }
        }
    }

    private static void Answer(string line) => Console.Out.WriteLine(line);

    private void CarryOut(string command, string argument)
    {
        switch (command)
        {
            case "state":
                Answer(JsonSerializer.Serialize(ReadState()));
                return;
            case "control":
                ControlReport report = ControlReport.Find(_world, argument) ?? throw new ArgumentException($"There is no '{argument}'.");
                Answer(JsonSerializer.Serialize(report));
                return;
            case "wait":
                _framesToWait = int.Parse(argument, CultureInfo.InvariantCulture);
                return;
            case "pace":
                Pace = float.Parse(argument, CultureInfo.InvariantCulture);
                break;
            case "call":
                Call(argument.Split(' ', 3));
                break;
            case "picture":
                Texture picture = _world.GetSystem<Drawing>().ReadWindow() ?? throw new InvalidOperationException("Nothing is drawn.");
                File.WriteAllBytes(argument, picture.ToPng());
                break;
            case "scene":
                _world.Scenes.Load(argument);
                break;
            case "fullscreen":
                _world.Window.IsFullScreen = argument == "on";
                break;
            case "capture":
                _world.Input.IsCursorCaptured = argument == "on";
                break;
            case End:
                _world.Window.Close();
                break;
            default:
                throw new ArgumentException($"There is no command '{command}'.");
        }

        Answer("ok");
    }

    /// <summary>
    /// Sends a message to the first active entity of a name, or else of a tag: "call Player Damage 10". Numbers with commas
    /// between them are a place or a direction: "call Player SetPosition 3,0,-1.5".
    /// </summary>
    private static void Call(string[] words)
    {
        Entity entity = Objects.FindByName(words[0]) ?? Objects.FindByTag(words[0]) ?? throw new ArgumentException($"There is no '{words[0]}'.");
        string text = words.Length > 2 ? words[2] : "";
        object? argument = text.Length == 0 ? null
            : int.TryParse(text, CultureInfo.InvariantCulture, out int whole) ? whole
            : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number
            : bool.TryParse(text, out bool flag) ? flag
            : ReadVector(text) ?? text;
        if (!entity.SendMessage(words[1], argument))
        {
            throw new ArgumentException($"'{words[0]}' has no method '{words[1]}' for that.");
        }
    }

    private static object? ReadVector(string text)
    {
        string[] words = text.Split(',');
        float[] numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
            {
                return null;
            }
        }

        return numbers.Length switch { 2 => new Vector2(numbers), 3 => new Vector3(numbers), _ => null };
    }

    private RemoteState ReadState()
    {
        IWindow window = _world.Window;
        Transform? eye = _world.GetSystem<Drawing>().MainCamera?.Transform;
        Vector3 place = eye?.Position ?? default;
        Vector3 angles = eye?.EulerAngles ?? default;
        var state = new RemoteState
        {
            Frame = _world.Clock.FrameNumber,
            Scene = _world.Scenes.Active.Name,
            Width = window.Width,
            Height = window.Height,
            IsFullScreen = window.IsFullScreen,
            IsMinimized = window.IsMinimized,
            IsCursorCaptured = _world.Input.IsCursorCaptured,
            MouseX = _world.Input.MousePosition.X,
            MouseY = _world.Input.MousePosition.Y,
            MouseMovedX = _mouseMoved.X,
            MouseMovedY = _mouseMoved.Y,
            EyeX = place.X,
            EyeY = place.Y,
            EyeZ = place.Z,
            EyeYaw = angles.Y,
            EyePitch = Angles.Difference(0f, angles.X),
            Pressed = [.. _pressed],
        };
        _mouseMoved = Vector2.Zero;
        _pressed.Clear();
        return state;
    }

    private void NoteInput()
    {
        _mouseMoved += _world.Input.MouseDelta;
        foreach (Key key in Enum.GetValues<Key>())
        {
            if (_world.Input.WentDown(key))
            {
                _pressed.Add(key);
            }
        }
    }

    private void ReadCommands()
    {
        while (Console.In.ReadLine() is { } line)
        {
            _commands.Enqueue(line);
        }

        _commands.Enqueue(End);

        // Ends the program after a while: nobody is left to end one that hangs or was told to wait for long.
        Thread.Sleep(TimeSpan.FromMinutes(1));
        Environment.Exit(1);
    }
}
