using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>What is logged while it is there. Warnings fail no test, so whoever expects one, or none, has to listen.</summary>
internal sealed class LogNotes : IDisposable
{
    private readonly LogLevel _least;

    public LogNotes(LogLevel least = LogLevel.Debug)
    {
        _least = least;
        Log.Written += Note;
    }

    public List<string> Texts { get; } = new();

    public void Dispose() => Log.Written -= Note;

    private void Note(LogMessage message)
    {
        if (message.Level >= _least)
        {
            Texts.Add(message.Text);
        }
    }
}
