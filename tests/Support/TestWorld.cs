using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>
/// A world of its own for one test, with time and chance in the test's hand. Errors that the engine logs fail the test at its
/// end, unless it has taken them with <see cref="TakeErrors"/>.
/// </summary>
public class TestWorld : IDisposable
{
    private readonly List<string> _errors = new();

    public TestWorld(IWindow? window = null)
    {
        Log.Written += Note;
        World = new World(window);
        World.SideWork.IsAwaited = true;
        Chance.Seed(0);
    }

    public World World { get; }

    /// <summary>Runs frames of a length, 1/50 s unless said otherwise.</summary>
    public void Run(int frames = 1, float seconds = 0.02f)
    {
        for (int i = 0; i < frames; i++)
        {
            RunFrame(seconds);
        }
    }

    public IReadOnlyList<string> TakeErrors()
    {
        string[] errors = _errors.ToArray();
        _errors.Clear();
        return errors;
    }

    public virtual void Dispose()
    {
        World.Shutdown();
        Log.Written -= Note;
        if (_errors.Count > 0)
        {
            throw new InvalidOperationException("The log has errors: " + string.Join("; ", _errors));
        }
    }

    protected virtual void RunFrame(float seconds) => World.RunFrame(seconds);

    private void Note(LogMessage message)
    {
        if (message.Level >= LogLevel.Error)
        {
            _errors.Add(message.Text);
        }
    }
}
