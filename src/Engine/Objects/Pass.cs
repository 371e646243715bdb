using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// All components with one repeated hook: in bands of run order, within a band in the order of their start. A component
/// joins once and leaves after its destruction, so hooks may make, switch and destroy anything during the pass.
/// </summary>
internal sealed class Pass(Hooks hook)
{
    private readonly List<(int Order, List<Component> Components)> _bands = new();
    private bool _hasRemovals;

    public void Join(Component component)
    {
        if ((component.Class.Hooks & hook) == 0)
        {
            return;
        }

        int order = component.Class.RunOrder;
        int place = 0;
        while (place < _bands.Count && _bands[place].Order < order)
        {
            place++;
        }

        if (place == _bands.Count || _bands[place].Order != order)
        {
            _bands.Insert(place, (order, new List<Component>()));
        }

        _bands[place].Components.Add(component);
    }

    public void NoteRemoval(Component component) => _hasRemovals |= (component.Class.Hooks & hook) != 0;

    public void Run()
    {
        for (int band = 0; band < _bands.Count; band++)
        {
            List<Component> components = _bands[band].Components;
            int next = 0;
            while (next < components.Count)
            {
                try
                {
                    RunFrom(components, ref next);
                }
                catch (Exception error)
                {
                    Log.Exception(error, components[next]);
                    next++;
                }
            }
        }
    }

    public void Sweep()
    {
        if (!_hasRemovals)
        {
            return;
        }

        _hasRemovals = false;
        foreach ((_, List<Component> components) in _bands)
        {
            components.RemoveAll(static component => component.IsDead);
        }
    }

    /// <summary>One loop for each hook, so that the call in it is a plain virtual one.</summary>
    private void RunFrom(List<Component> components, ref int next)
    {
        switch (hook)
        {
            case Hooks.Step:
                for (; next < components.Count; next++)
                {
                    if (components[next].IsRunning)
                    {
                        components[next].OnStep();
                    }
                }

                break;
            case Hooks.Frame:
                for (; next < components.Count; next++)
                {
                    if (components[next].IsRunning)
                    {
                        components[next].OnFrame();
                    }
                }

                break;
            case Hooks.Late:
                for (; next < components.Count; next++)
                {
                    if (components[next].IsRunning)
                    {
                        components[next].OnLate();
                    }
                }

                break;
        }
    }
}
