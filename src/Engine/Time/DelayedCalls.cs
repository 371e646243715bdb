using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Calls of methods by name after game time. They survive deactivation and end with their object.</summary>
internal sealed class DelayedCalls(World world)
{
    private readonly List<Call> _calls = new();

    public void Add(Component target, string method, float seconds)
    {
        _calls.Add(new Call(target, method, target.Class.GetCall(method), world.Clock.Now + seconds));
    }

    public void Cancel(Component target, string? method)
    {
        foreach (Call call in _calls)
        {
            if (ReferenceEquals(call.Target, target) && (method is null || call.Name == method))
            {
                call.IsOver = true;
            }
        }
    }

    public void Run()
    {
        int count = _calls.Count;
        bool hasEnded = false;
        for (int i = 0; i < count; i++)
        {
            Call call = _calls[i];
            call.IsOver |= call.Target.IsDead;
            if (!call.IsOver && call.Due <= world.Clock.Now)
            {
                call.IsOver = true;
                try
                {
                    call.Method(call.Target);
                }
                catch (Exception error)
                {
                    Log.Exception(error, call.Target);
                }
            }

            hasEnded |= call.IsOver;
        }

        if (hasEnded)
        {
            _calls.RemoveAll(static call => call.IsOver);
        }
    }

    private sealed class Call(Component target, string name, Action<Component> method, double due)
    {
        public Component Target { get; } = target;

        public string Name { get; } = name;

        public Action<Component> Method { get; } = method;

        public double Due { get; } = due;

        public bool IsOver { get; set; }
    }
}
