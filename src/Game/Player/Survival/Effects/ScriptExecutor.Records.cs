using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold;

/// <remarks>The names of these records' fields are those of the saved text.</remarks>
public sealed partial class ScriptExecutor
{
    /// <summary>The treatments under way, as they are saved.</summary>
    public sealed class State
    {
        public List<Script> scripts = new();
    }

    /// <summary>The effect of a medicine, or a copy of it at work.</summary>
    public sealed class Script
    {
        /// <summary>Seconds until the next commands begin.</summary>
        public float delay;

        /// <summary>The next command to begin.</summary>
        public int currentPosition;
        public string scriptName = "";
        public List<Command> executingCommands = new();
        public List<VariableData> variables = new();
        public List<Command> commands = new();

        internal bool IsFinished => executingCommands.Count == 0 && currentPosition >= commands.Count && delay <= 0f;

        /// <summary>The variables may stay shared: nobody changes them.</summary>
        internal Script Copy()
        {
            return new Script
            {
                scriptName = scriptName,
                variables = variables,
                commands = commands.ConvertAll(command => command.Copy()),
            };
        }

        internal string Replace(string text) => variables.Find(variable => variable.name == text)?.value ?? text;
    }

    public sealed class VariableData
    {
        public const string NoType = "no type";

        public string name = "";
        public string value = "";

        /// <summary>Says in which line of an item's properties the value is shown.</summary>
        public string type = NoType;
    }

    public sealed class Command
    {
        /// <summary>The arguments, and the time as the last.</summary>
        public string[] parameters = [];
        public string commandName = "";
        public string time = "";
        public float timeToFinish;

        internal Command Copy()
        {
            return new Command { parameters = parameters.ToArray(), commandName = commandName, time = time };
        }

        internal void Replace(Func<string, string> replace)
        {
            time = replace(time);
            for (int i = 0; i < parameters.Length; i++)
            {
                parameters[i] = replace(parameters[i]);
            }
        }
    }
}
