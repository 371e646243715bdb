/*
 * Runs the treatments that the player is under, frame by frame. GetScript parses the texts on
 * first use and keeps the results as patterns; ExecuteScript adds a copy of one to the list of
 * treatments, which is also what is saved and restored. OnFrame drops finished treatments and
 * advances the others: Begin starts commands up to the next Wait, and Advance runs those already
 * started through the table of operations. The length of that list matters too, since amounts are
 * divided by it.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Medicine works over time: each has a small text in the folder "Item scripts" that says what it does. Its copies at work are
/// part of the saved game.
/// </summary>
public sealed partial class ScriptExecutor : SavedComponent<ScriptExecutor.State>
{
    public const string Folder = "Item scripts";

    private const string WaitCommand = "Wait";

    private Dictionary<string, Script>? precompiled;
    private List<Script> scripts = new();

    /// <summary>What the texts can say.</summary>
    internal static IEnumerable<string> Operations => s_operations.Keys.Append(WaitCommand);

    protected override string StateKey => "script_executor_data";

    /// <summary>Begins a treatment.</summary>
    public void ExecuteScript(string? scriptName)
    {
        if (GetScript(scriptName) is { } script)
        {
            // A copy, because Begin writes variable values into the commands and moves the
            // position, which would spoil the pattern for the next use.
            scripts.Add(script.Copy());
        }
        else
        {
            Log.Error($"There is no item script '{scriptName}'", this);
        }
    }

    /// <summary>The effect itself, for reading only.</summary>
    public Script? GetScript(string? scriptName)
    {
        precompiled ??= Precompile();
        return scriptName is null ? null : precompiled.GetValueOrDefault(scriptName);
    }

    protected override State Capture() => new() { scripts = scripts };

    protected override void Restore(State state) => scripts = state.scripts;

    protected override void BeginAnew() => scripts.Clear();

    protected override void OnFrame()
    {
        TimeCounter? clock = TimeCounter.Instance;
        if (scripts.Count == 0 || clock == null)
        {
            return;
        }

        // Goes first, so that finished treatments no longer take a share of the effect in this
        // frame.
        scripts.RemoveAll(static script => script.IsFinished);
        for (int i = 0; i < scripts.Count; i++)
        {
            // Caught for each treatment, so that a failing one doesn't stop those after it.
            try
            {
                Advance(scripts[i], clock.RealTimeDeltaTime);
            }
            catch (Exception error)
            {
                Log.Error($"Error in script {scripts[i].scriptName}", this);
                Log.Exception(error, this);
            }
        }
    }

    private static Dictionary<string, Script> Precompile()
    {
        // Loads the texts before parsing any, because an include may name one that comes later.
        // File names must be unique across subfolders, or ToDictionary throws.
        Dictionary<string, string> texts = Assets.ListPaths(Folder, ".txt")
            .ToDictionary(path => path[(path.LastIndexOf('/') + 1)..], path => Assets.Load<TextAsset>(path)!.Text);
        var scripts = new Dictionary<string, Script>();
        foreach ((string name, string text) in texts)
        {
            if (ItemScriptReader.Read(text, name, texts) is { } script)
            {
                // Kept under the file's own name, which differs from scriptName if the text is an
                // include.
                scripts.Add(name, script);
            }
        }

        return scripts;
    }

    private void Advance(Script script, float seconds)
    {
        // Commands begun before a pause go on during it. In
        // Heal(40):10;Wait():2;RemoveBleeding(30):5; with frames of half a second, the first frame
        // just begins Heal and the pause, the next four run Heal, and the sixth begins
        // RemoveBleeding and runs both.
        if (script.delay > 0f)
        {
            script.delay -= seconds;
        }
        else if (Begin(script))
        {
            return;
        }

        for (int i = 0; i < script.executingCommands.Count; i++)
        {
            Command command = script.executingCommands[i];

            // In a sleep, minutes pass from one frame to the next.
            s_operations[command.commandName].Run(this, command.parameters, MathF.Min(seconds, command.timeToFinish));
            command.timeToFinish -= seconds;
        }

        // With frames of 0.4 seconds, a command of one second runs for 0.4, 0.4 and 0.2, ends at
        // -0.2 and goes. One of zero seconds has run once by now.
        script.executingCommands.RemoveAll(static command => command.timeToFinish <= 0f);
    }

    /// <summary>Begins all commands up to the next pause. True when that begins, too.</summary>
    private bool Begin(Script script)
    {
        while (script.currentPosition < script.commands.Count)
        {
            // Moves on before anything can fail, so that a bad command isn't tried again.
            Command command = script.commands[script.currentPosition++];
            command.Replace(script.Replace);
            // An unreadable time becomes 0. For a Wait that is a pause until the next frame;
            // operations refuse it below through Understands.
            _ = float.TryParse(command.time, NumberStyles.Float, CultureInfo.InvariantCulture, out command.timeToFinish);
            if (command.commandName == WaitCommand)
            {
                script.delay = command.timeToFinish;
                return true;
            }

            // An impossible command is logged and left out, or its treatment would never end.
            if (!s_operations.TryGetValue(command.commandName, out Operation? operation)
                || operation.ParameterCount != command.parameters.Length)
            {
                Log.Error($"No method {command.commandName} found", this);
            }
            else if (!operation.Understands(command.parameters))
            {
                Log.Error($"Error in script {script.scriptName}", this);
                Log.Error($"{command.commandName}({string.Join(", ", command.parameters)}) isn't understood", this);
            }
            else
            {
                script.executingCommands.Add(command);
            }
        }

        return false;
    }
}
